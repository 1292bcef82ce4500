/*
 * Converts the tracks, clips and events of a scene file into sorted tables, once per file, and
 * plays them on a node tree. Each timeline only holds a pointer to these shared tables plus its
 * own range, position and list of targets, which pair a node with a track. Targets are collected
 * when the timeline starts to run on a node, and every change of range selects those that take
 * part. Each tick then moves the position, shows the frame and only after that reports events and
 * the end of the pass. Callbacks may restart or stop the timeline, so a counter of starts and
 * stops tells the code after a callback whether it may go on.
 */
#include "engine/scene/Timeline.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/scene/SceneData.h"
#include "engine/tree/Keyframes.h"
#include "engine/tree/Node.h"
#include "kit/Log.h"
#include "scene_generated.h"

namespace {

// Positions are counted in frames, whatever the display's rate: half a second at speed 1 is 30
// frames.
constexpr double framesPerSecond = 60;

// Indexed by scene::Ease.
constexpr ease::Curve curves[] = {ease::linear,    ease::step, ease::sineIn, ease::sineOut,
                                  ease::sineInOut, ease::back, ease::bounce, ease::elastic};

// One form for all animated properties, so that they share the interpolation. Colours use x, y and
// z for red, green and blue; rotation, opacity and visibility use only x.
struct Value {
    float x, y, z;
};

// "a/b" gives "a" and "b". An empty path gives no names and so means the root itself. A trailing
// slash adds no name, but a doubled one adds an empty name.
std::vector<std::string> split(const std::string& path) {
    std::vector<std::string> names;
    for (size_t start = 0; start < path.size();) {
        const size_t end = std::min(path.find('/', start), path.size());
        names.push_back(path.substr(start, end - start));
        start = end + 1;
    }
    return names;
}

// Follows the names down from the entry, whose own name isn't compared. Among children with the
// same name the first is taken; null if a step finds none.
const scene::Node* findEntry(const scene::Node* entry, const std::vector<std::string>& path) {
    for (const std::string& name : path) {
        const auto* children = entry->children();
        if (!children) return nullptr;
        const auto named = [&](const scene::Node* child) { return child->name() && child->name()->str() == name; };
        const auto found = std::find_if(children->begin(), children->end(), named);
        if (found == children->end()) return nullptr;
        entry = *found;
    }
    return entry;
}

Node* findNode(Node* node, const std::vector<std::string>& path) {
    for (const std::string& name : path) {
        node = node->getChildByName(name);
        if (!node) return nullptr;
    }
    return node;
}

bool isMadeFrom(Node& node, const scene::Node* entry) {
    const auto& entries = node.getOrigin().entries;
    // Entries are compared by address, not by content. A node can have several, for example when
    // an entry inserts another file.
    return std::find(entries.begin(), entries.end(), entry) != entries.end();
}

// The first node, searched from the top, that was made from this entry.
Node* findNodeOfEntry(Node& node, const scene::Node* entry) {
    if (isMadeFrom(node, entry)) return &node;
    for (const RefPtr<Node>& child : node.getChildren()) {
        if (Node* found = findNodeOfEntry(*child, entry)) return found;
    }
    return nullptr;
}

}  // namespace

// ---- The animations of a file

struct Timeline::Key {
    int frame;
    ease::Curve easing;
    Value value;
    std::string picture;
};

struct Timeline::Track {
    std::vector<std::string> path;  // of names, from the root
    // Initialised from the path, so it must stay declared after it.
    const scene::Node* entry;       // the file's entry at this path
    scene::What what;
    std::vector<Key> keys;

    explicit Track(const scene::Track& track, const scene::Node* root)
        : path(split(GetString(track.node()))), entry(findEntry(root, path)), what(track.what()) {
        if (!track.keys()) return;
        // Visibility and pictures can't be blended, so they jump at each key whatever easing the
        // file gives.
        const bool isStep = what == scene::What::Shown || what == scene::What::Picture;
        for (const scene::Key* key : *track.keys()) {
            const uint32_t c = key->color();
            // Splits the colour so that each component is blended on its own: 0xFF8000 becomes
            // 255, 128, 0.
            const Value value = what == scene::What::Color
                                    ? Value{float(c >> 16 & 255), float(c >> 8 & 255), float(c & 255)}
                                    : Value{key->x(), key->y(), 0};
            // An easing beyond the table is limited to its last curve, so the index stays in
            // range.
            const size_t curve =
                isStep ? size_t(scene::Ease::Step) : std::min(size_t(key->ease()), std::size(curves) - 1);
            keys.push_back({key->frame(), curves[curve], value, GetString(key->picture())});
        }
        // The last key must be at the back, where the end of the file is read. Keys at the same
        // frame keep their order in the file.
        std::ranges::stable_sort(keys, {}, &Key::frame);
    }

    bool hasKeyIn(int from, int to) const {
        return std::ranges::any_of(keys, [=](const Key& key) { return key.frame >= from && key.frame <= to; });
    }

    // Blends each component between the keys around the frame. The track needs at least one key,
    // which holds because tracks without keys are dropped on loading.
    Value valueAt(double frame) const {
        const auto pair = keyframesAt(keys, frame);
        const Value &a = pair.before.value, &b = pair.after.value;
        return {pair.mix(a.x, b.x), pair.mix(a.y, b.y), pair.mix(a.z, b.z)};
    }
};

struct Timeline::Animations {
    std::string path;
    const scene::Node* root;
    // Targets point to these tracks and their keys, so the list must not change after
    // construction.
    std::vector<Track> tracks;
    struct Clip {
        std::string name;
        int from, to;
    };
    std::vector<Clip> clips;
    std::vector<Frame> events;
    // The highest frame of any key or clip. Events don't extend it: with a last key at 40, a clip
    // to 60 and an event at 80 it is 60.
    int end = 0;

    // Stands in for a file that can't be read. The null root marks this case for the playing code.
    Animations() : path("a missing scene file"), root(nullptr) {}
    explicit Animations(const SceneData& data) : path(data.getPath()), root(data.get().root()) {
        const scene::Scene& file = data.get();
        if (file.tracks()) {
            for (const scene::Track* track : *file.tracks()) tracks.emplace_back(*track, root);
            std::erase_if(tracks, [](const Track& track) { return track.keys.empty(); });
        }
        if (file.clips()) {
            for (const scene::Clip* clip : *file.clips())
                clips.push_back({GetString(clip->name()), clip->from(), clip->to()});
        }
        if (file.events()) {
            for (const scene::Event* event : *file.events())
                events.push_back({event->frame(), GetString(event->name())});
        }
        std::ranges::stable_sort(events, {}, &Frame::index);
        for (const Track& track : tracks) end = std::max(end, track.keys.back().frame);
        for (const Clip& clip : clips) end = std::max(end, clip.to);
    }

    const Clip* find(const std::string& name) const {
        const auto found = std::ranges::find(clips, name, &Clip::name);
        return found == clips.end() ? nullptr : &*found;
    }

    // Index of the first event at or after the frame. With events at 0, 10, 10 and 30, frame 10
    // gives 1 and frame 31 gives 4, which is past the end.
    size_t firstEvent(int frame) const {
        return size_t(std::ranges::lower_bound(events, frame, {}, &Frame::index) - events.begin());
    }

    static const Animations& of(const SceneData& data) {
        // Entries of this map keep their address when it grows, so timelines can hold plain
        // pointers to them. It is never destroyed, so those pointers also hold during exit.
        static auto& all = *new std::unordered_map<const SceneData*, Animations>;
        return all.try_emplace(&data, data).first->second;
    }
};

RefPtr<Timeline> Timeline::load(const std::string& path) { return make<Timeline>(path); }

Timeline* Timeline::of(Node& node, const std::string& animation) {
    constexpr int ownTag = 0x71000000;
    // The cast relies on this tag being used for nothing but timelines.
    auto* const last = static_cast<Timeline*>(node.getActionByTag(ownTag));
    if (last && last->hasAnimation(animation)) return last;
    // The node may come from several files, one inserted in another; the first one that has the
    // animation is used.
    for (const scene::Node* entry : node.getOrigin().entries) {
        const SceneData* data = SceneData::findByRoot(entry);
        if (!data || !Animations::of(*data).find(animation)) continue;
        const RefPtr<Timeline> made = load(data->getPath());
        made->setTag(ownTag);
        node.runAction(made);
        return made;
    }
    Log::error("the node \"%s\" has no animation \"%s\"", node.getName().c_str(), animation.c_str());
    return nullptr;
}

bool Timeline::init(const std::string& path) {
    static const Animations nothing;
    const SceneData* const data = SceneData::open(path);
    // Loading doesn't fail for an unreadable file. The timeline gets the empty set instead, and
    // callers need no null check.
    animations = data ? &Animations::of(*data) : &nothing;
    return true;
}

// ---- Playing

void Timeline::play(const std::string& name, bool loops) {
    if (const auto* clip = animations->find(name)) return start(clip->from, clip->to, loops);
    // Without a file, a range of one frame is played, so the callback for the last frame still
    // comes and game code waiting for it goes on. A wrong name in a readable file only logs, and
    // the present animation continues.
    if (!animations->root) return start(0, 0, loops);
    Log::error("%s has no animation \"%s\"", animations->path.c_str(), name.c_str());
}

void Timeline::play(int first, int last, bool loops) { start(first, last, loops); }

void Timeline::playFrom(int frame, bool loops) { start(frame, animations->end, loops); }

void Timeline::start(int first, int last, bool loops) {
    // Tells a call() further up the stack that its callback has restarted the timeline.
    ++startCount;
    from = first;
    // A reversed range shrinks to its first frame: 10 to 5 plays only frame 10.
    to = std::max(first, last);
    position = from;
    // Without a file a loop would have no length and call the last frame callback on every tick.
    loop = loops && animations->root;
    playing = true;
    // An event on the first frame belongs to the pass, but is reported by the next advance(), not
    // from within play().
    nextEvent = animations->firstEvent(from);
    selectTargets();
    // Later actions overwrite the values of earlier ones, so moving to the end lets the timeline
    // started last win.
    Actions::In().moveToEnd(*this);
    showFrame();
}

void Timeline::gotoFrameAndPause(int frame) {
    stopPlaying();
    position = frame;
    from = to = frame;
    // The range decides which tracks take part. With clips 0 to 20 and 30 to 50, frame 35 selects
    // the tracks with a key from 30 to 50. Frame 25 is in no clip, so only tracks with a key
    // exactly there are shown. A file without clips counts as one range.
    const auto containsFrame = [=](const auto& clip) { return clip.from <= frame && frame <= clip.to; };
    const auto clip = std::ranges::find_if(animations->clips, containsFrame);
    if (clip != animations->clips.end()) {
        from = clip->from;
        to = clip->to;
    } else if (animations->clips.empty()) {
        from = 0;
        to = animations->end;
    }
    selectTargets();
    isFramePending = !getNode();
    showFrame();
}

void Timeline::stopPlaying() {
    ++startCount;
    playing = false;
}

bool Timeline::hasAnimation(const std::string& name) const { return animations->find(name); }

float Timeline::advance(float seconds) {
    // Returns running even when stopped, as on every other path, so the action stays on its node
    // and can play again.
    if (!playing) return running;
    position += seconds * framesPerSecond * speed;
    const double over = position - to;
    if (over >= 0) {
        // Stops exactly on the last frame, so that its pose is shown and its events are reported
        // even if the tick went past it.
        position = to;
        playing = loop;
    }
    showFrame();
    if (!reportEvents() || over < 0) return running;

    // Called while the last frame shows: a callback that stops the timeline keeps this pose.
    if (!call(lastFrameCallback) || !loop) return running;
    // Carries the surplus into the next pass: from 0 to 30, a position of 37.5 continues at 7.5. A
    // tick longer than several passes still reports one end. A range of one frame has no length to
    // divide by and stays where it is.
    position = to > from ? from + std::fmod(over, double(to) - from) : from;
    nextEvent = animations->firstEvent(from);
    showFrame();
    reportEvents();
    return running;
}

// Calls a copy, since the callback may replace itself. False if it has restarted, stopped or removed this timeline.
template <class Callback, class... Arguments> bool Timeline::call(Callback callback, Arguments&... arguments) {
    const int before = startCount;
    if (callback) callback(arguments...);
    return startCount == before && getNode();
}

bool Timeline::reportEvents() {
    const std::vector<Frame>& events = animations->events;
    // The index moves on before the callback runs, because play() in a callback sets it anew;
    // after such a restart the loop must not touch it.
    while (nextEvent < events.size() && events[nextEvent].index <= position) {
        // The callback gets a reference it can write to, so it receives a copy; the events are
        // shared by all timelines of the file.
        Frame frame = events[nextEvent++];
        if (!call(eventCallback, frame)) return false;
    }
    return true;
}

// ---- Animated nodes

// Offset of the node's layout position from that in the file.
Vec2 Timeline::Target::getLayoutOffset() const {
    // Nodes found by name have no entry to compare with, so they take the file's positions as they
    // are.
    if (!entry) return {};
    const scene::Vec* designed = entry->at();
    // Keys hold positions as designed. If the file has the node at 100, 50 and the layout put it
    // at 140, 50, the offset is 40, 0 and a key at 110, 60 shows at 150, 60.
    return node->getOrigin().layoutPosition - (designed ? Vec2{designed->x(), designed->y()} : Vec2{});
}

void Timeline::onRun(Node& node) {
    targets.clear();
    bind(node);
    // play() may have been called before there was a node. The new targets then need their
    // selection, and the frame is shown now.
    selectTargets();
    if (playing || isFramePending) showFrame();
    isFramePending = false;
}

void Timeline::bind(Node& node) {
    // Matching by entry is preferred, since it still works after nodes were renamed or moved
    // within the tree. Names are the fallback for trees from elsewhere.
    if (Node* root = findNodeOfEntry(node, animations->root)) return bindTree(*root);
    for (const Track& track : animations->tracks) {
        if (Node* target = findNode(&node, track.path)) targets.push_back({target, &track});
    }
}

void Timeline::bindTree(Node& node) {
    for (const Track& track : animations->tracks) {
        if (isMadeFrom(node, track.entry)) targets.push_back({&node, &track, track.entry});
    }
    for (const RefPtr<Node>& child : node.getChildren()) {
        // Another tree of the same file has a timeline of its own.
        if (!isMadeFrom(*child, animations->root)) bindTree(*child);
    }
}

void Timeline::selectTargets() {
    for (Target& target : targets) {
        target.isAnimated = target.track->hasKeyIn(from, to);
        // Forgets the shown picture, so it is set again even for the same key; something else may
        // have changed it meanwhile.
        target.shownKey = nullptr;
    }
}

void Timeline::showFrame() {
    if (!getNode()) return;
    for (Target& target : targets) {
        // The pointer is weak: a node destroyed during the animation is skipped.
        Node* node = target.isAnimated ? target.node.get() : nullptr;
        if (!node) continue;
        if (target.track->what == scene::What::Picture) {
            const Key* key = &keyframesAt(target.track->keys, position).before;
            // Sets the picture only when the key changes, not on every tick.
            if (std::exchange(target.shownKey, key) != key) node->setPicture(key->picture);
            continue;
        }
        const auto [x, y, z] = target.track->valueAt(position);
        // Curves such as back and elastic overshoot, so a value like 270 must be limited to 255
        // before it becomes a byte, or it would wrap around.
        const auto byte = [](float value) { return uint8_t(std::lround(std::clamp(value, 0.0f, 255.0f))); };
        switch (target.track->what) {
            case scene::What::At: node->setPosition(Vec2{x, y} + target.getLayoutOffset()); break;
            case scene::What::Scale: node->setScale(x, y); break;
            case scene::What::Rotation: node->setRotation(x); break;
            case scene::What::Skew: node->setSkew({x, y}); break;
            case scene::What::Opacity: node->setOpacity(byte(x)); break;
            case scene::What::Color: node->setColor({byte(x), byte(y), byte(z)}); break;
            case scene::What::Shown: node->setVisible(x != 0); break;
            default: break;
        }
    }
}
