/*
 * Builds node trees from scene files and fits them to changed sizes. For each entry, Builder
 * follows file references, makes one node from the innermost entry, applies the outer ones over it
 * and then builds the children in the same way. Each node's origin keeps its entries together with
 * its position and size as built. The layout half works from these design values and not from its
 * own last result, so it can run repeatedly without adding up changes.
 */
#include "engine/scene/SceneFile.h"

#include <algorithm>
#include <unordered_map>

#include "engine/scene/SceneData.h"
#include "engine/scene/SceneProperties.h"
#include "engine/ui/ScrollView.h"
#include "kit/Log.h"
#include "scene_generated.h"

namespace {

// Depth limit for nested scene files: a file may include itself.
constexpr size_t maxNesting = 16;

// Created on first use and never destroyed, so readers can be registered even during static
// initialization.
std::unordered_map<std::string, SceneFile::Accessor>& readers() {
    static auto& accessors = *new std::unordered_map<std::string, SceneFile::Accessor>;
    return accessors;
}

bool areUnknownClassesAllowed = false;

// Builds one tree. The handler changes while build() descends and is restored on the way back; the
// path is only a reference and must outlive the builder.
class Builder {
public:
    Builder(const std::string& path, WidgetCallbackHandler* handler) : path(path), handler(handler) {}
    RefPtr<Node> build(const scene::Node& entry);

private:
    using Entries = std::vector<const scene::Node*>;

    Entries resolveFiles(const scene::Node& entry) const;
    RefPtr<Node> makeNode(const Entries& entries) const;
    void addChildren(Node& node, const scene::Node& entry);

    const std::string& path;
    WidgetCallbackHandler* handler;
    size_t depth = 0;
};

// Resolves nested files: returns the entry and the root entries of the files that it leads to, innermost first. The
// first one says what kind of node to make.
Builder::Entries Builder::resolveFiles(const scene::Node& entry) const {
    Entries entries{&entry};
    while (entries.front()->kind() == scene::Kind::File) {
        const std::string file = GetString(entries.front()->file());
        const SceneData* data = SceneData::open(file);
        if (!data) return {};
        if (entries.size() + depth > maxNesting) {
            Log::error("%s: scene file %s is nested too deep", path.c_str(), file.c_str());
            return {};
        }
        // Put in front: if entry A leads to a file with root B, and B to one with root C, the list
        // ends up as C, B, A. The loop looks at the front again, until that is no file reference.
        entries.insert(entries.begin(), data->get().root());
    }
    return entries;
}

RefPtr<Node> Builder::makeNode(const Entries& entries) const {
    // The outermost entry with a class wins.
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
        const std::string name = GetString((*entry)->class_());
        if (name.empty()) continue;
        // A class "Map" is looked up as "MapReader", so readers must be registered with that
        // suffix.
        const auto reader = readers().find(name + "Reader");
        // build() applies properties from the second entry on, so those of the innermost one are
        // left to the reader.
        if (reader != readers().end()) return reader->second()->createNodeWithFlatBuffers(*entries.front());
        // Goes on to make a plain node from the innermost entry.
        if (areUnknownClassesAllowed) break;
        Log::error("%s: unknown node class %s", path.c_str(), name.c_str());
        return nullptr;
    }
    const RefPtr<Node> node = SceneProperties::createNode(*entries.front());
    if (node) SceneProperties::apply(*node, *entries.front());
    return node;
}

RefPtr<Node> Builder::build(const scene::Node& entry) {
    const Entries entries = resolveFiles(entry);
    if (entries.empty()) return nullptr;
    const RefPtr<Node> node = makeNode(entries);
    if (!node) return nullptr;
    // From inner to outer, so that the including entry has the last word.
    for (size_t i = 1; i < entries.size(); ++i) SceneProperties::apply(*node, *entries[i]);
    // Recorded after all entries are applied, as layOut() measures its changes against this
    // position and size.
    node->getOrigin() = {entries, node->getPosition(), node->getContentSize()};

    auto* const custom = dynamic_cast<WidgetCallbackHandler*>(node.get());
    // A node that is a handler itself serves its own callbacks and those of its descendants, until
    // a deeper handler takes over. The previous one is put back below for the siblings.
    WidgetCallbackHandler* const outside = std::exchange(handler, custom ? custom : handler);
    for (const scene::Node* each : entries) SceneProperties::bind(*node, *each, handler);
    depth += entries.size();
    for (const scene::Node* each : entries) addChildren(*node, *each);
    depth -= entries.size();
    handler = outside;
    return node;
}

void Builder::addChildren(Node& node, const scene::Node& entry) {
    if (!entry.children()) return;
    for (const scene::Node* child : *entry.children()) {
        // A child that can't be built is left out with everything below it; its siblings are still
        // added.
        if (const RefPtr<Node> made = build(*child)) node.addChild(made, child->z());
    }
}

}  // namespace

void NodeReader::setPropsWithFlatBuffers(Node& node, const scene::Node& options) {
    SceneProperties::apply(node, options);
}

RefPtr<Node> SceneFile::load(const std::string& path, WidgetCallbackHandler* handler) {
    const SceneData* data = SceneData::open(path);
    if (!data) return nullptr;
    const RefPtr<Node> root = Builder(path, handler).build(*data->get().root());
    if (root) doLayout(*root);  // an entry may have resized its nested file
    return root;
}

void SceneFile::registerReader(const std::string& name, Accessor reader) { readers()[name] = reader; }

void SceneFile::allowUnknownClasses(bool on) { areUnknownClassesAllowed = on; }

int SceneFile::getTextId(Node& node) {
    int id = 0;
    // Entries run from inner to outer, so the outermost label wins. Without a label the answer is
    // 0.
    for (const scene::Node* entry : node.getOrigin().entries) {
        if (entry->label()) id = entry->label()->id();
    }
    return id;
}

// ---- Layout: how nodes follow a change of their parent's size

namespace {

// A node's position and size in the file, and its layout rules; an outer entry wins.
struct Rule {
    Vec2 at;
    Size size;
    scene::Place placeX{}, placeY{};
    scene::Extent extentX{}, extentY{};

    explicit Rule(Node& node) : size(node.getOrigin().size) {
        for (const scene::Node* entry : node.getOrigin().entries) {
            if (entry->at()) at = {entry->at()->x(), entry->at()->y()};
            // Fixed counts as "not set": an outer entry can replace an inner Far by Percent, but
            // can't turn it back into Fixed.
            if (entry->place_x() != scene::Place::Fixed) placeX = entry->place_x();
            if (entry->place_y() != scene::Place::Fixed) placeY = entry->place_y();
            if (entry->extent_x() != scene::Extent::Fixed) extentX = entry->extent_x();
            if (entry->extent_y() != scene::Extent::Fixed) extentY = entry->extent_y();
        }
    }
    bool resizes() const { return extentX != scene::Extent::Fixed || extentY != scene::Extent::Fixed; }
};

// Applies the rules of one axis to a child's length and position.
void layOutAxis(float designed, float current, scene::Place place, scene::Extent extent, float anchor, float scale,
                float& length, float& at) {
    // For a parent designed 400 wide and now 600, growth is 200 and ratio 1.5. A Percent extent
    // turns a length of 100 into 150. A designed length of 0 gives ratio 1, which avoids a
    // division by zero.
    const float growth = current - designed, ratio = designed > 0 ? current / designed : 1;
    if (extent == scene::Extent::Percent) length *= ratio;
    if (extent == scene::Extent::Stretch) {
        // The length is measured before scaling: at scale 0.5 it must grow by 400 to cover 200
        // more in the parent.
        length += scale != 0 ? growth / std::fabs(scale) : 0;
        // With anchor 0.5 the position moves by 100 of the 200, which keeps the near edge in
        // place. Stretch thus ignores the place rule.
        at += growth * anchor;
    } else if (place == scene::Place::Far) {
        // Moves by the full growth, so the distance to the far edge stays the same.
        at += growth;
    } else if (place == scene::Place::Percent) {
        at *= ratio;
    }
}

void layOut(Node& child, Size designed, Size current) {
    Rule rule(child);
    const Vec2 anchor = child.getAnchorPoint();
    layOutAxis(designed.width, current.width, rule.placeX, rule.extentX, anchor.x, child.getScaleX(), rule.size.width,
               rule.at.x);
    layOutAxis(designed.height, current.height, rule.placeY, rule.extentY, anchor.y, child.getScaleY(),
               rule.size.height, rule.at.y);
    // The game may have moved the node since, so only the layout's change is added.
    const Vec2 before = std::exchange(child.getOrigin().layoutPosition, rule.at);
    // If the layout last gave 100, the game moved the node to 130 and the layout now gives 150,
    // the node goes to 180.
    if (before != rule.at) child.setPosition(child.getPosition() + rule.at - before);
    // Without an extent rule, a size set by the game is left alone.
    if (rule.resizes() && rule.size != child.getContentSize()) child.setContentSize(rule.size);
}

// The size of a node for which its children were designed. Those of a scroll view are in its inner container.
Size designedSize(Node& node) {
    auto* view = dynamic_cast<ui::ScrollView*>(node.getParent());
    // The innermost entry with a size answers first, because an outer entry may have resized the
    // nested file after its children were placed.
    for (const scene::Node* entry : (view ? *view : node).getOrigin().entries) {
        const scene::Vec *size = entry->size(), *inner = entry->inner();
        if (view && size && inner) return {std::max(size->x(), inner->x()), std::max(size->y(), inner->y())};
        if (!view && size) return {size->x(), size->y()};
    }
    // A node that comes from no file counts as unchanged, so its children see no growth.
    return node.getOrigin().entries.empty() ? node.getContentSize() : node.getOrigin().size;
}

}  // namespace

void SceneFile::doLayout(Node& root) {
    if (auto* view = dynamic_cast<ui::ScrollView*>(&root)) view->doLayout();
    const Size designed = designedSize(root), current = root.getContentSize();
    for (const RefPtr<Node>& child : root.getChildren()) {
        if (!child->getOrigin().entries.empty()) layOut(*child, designed, current);
        // Comes after layOut(), which may resize the child: its own children must be fitted to the
        // new size. Nodes without entries aren't moved, but their children are still visited.
        doLayout(*child);
    }
}
