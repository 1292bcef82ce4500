/*
 * Turns one entry of a scene file into a node: a factory picks the class from the entry's kind, a
 * second step copies the stored properties, and a third connects callbacks by name. Copying starts
 * with an overload chosen by the node's runtime class and then sets the general node properties.
 * Nothing is kept between calls, so an entry can also be applied to a node that already has
 * properties from another one.
 */
#include "engine/scene/SceneProperties.h"

#include "engine/scene/SceneFile.h"
#include "engine/tree/ParticleEmitter.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "scene_generated.h"

namespace {

constexpr const char* defaultFont = "ResourcesV300/font/cn.ttf";

Vec2 point(const scene::Vec& v) { return {v.x(), v.y()}; }
Size size(const scene::Vec& v) { return {v.x(), v.y()}; }

// ---- Properties of each node class

TextStyle styleOf(const scene::Label& label) {
    TextStyle style;
    style.font = label.font() ? label.font()->str() : defaultFont;
    style.size = label.size();
    style.line = label.line();
    style.outline = label.outline();
    style.outlineColour = Color3B::hex(label.outline_color());
    style.align = Align(label.align());
    style.valign = VAlign(label.valign());
    // Without an area the style keeps its default one. Text nodes get their box only from here,
    // since apply() ignores the entry's size for them.
    if (label.area()) style.area = size(*label.area());
    return style;
}

// Shared by text nodes and button captions. A label is applied as a whole: style, colour and
// string are replaced together, so an entry with a label can't override just one of them.
void put(ui::Text& shown, const scene::Label& label) {
    shown.setStyle(styleOf(label));
    shown.setTextColor(Color3B::hex(label.color()));
    shown.setString(GetString(label.text()));
}

void apply(ui::Text& label, const scene::Node& entry) {
    if (entry.label()) put(label, *entry.label());
}

void apply(ui::Button& button, const scene::Node& entry) {
    // The three pictures are set in one call, and only if the entry has a normal one. A missing
    // pressed or disabled picture is passed as an empty name.
    if (entry.picture())
        button.setPictures(GetString(entry.picture()), GetString(entry.pressed()), GetString(entry.disabled()));
    // A zoom of 0.1 counts as omitted and leaves the button's present scale alone.
    if (entry.zoom() != 0.1f) button.setZoomScale(entry.zoom());
    if (!entry.label()) return;
    put(button.getCaption(), *entry.label());
    if (entry.label()->shift()) button.setCaptionShift(point(*entry.label()->shift()));
}

void apply(ui::CheckBox& box, const scene::Node& entry) {
    // The cast selects the overload for buttons; without it this function would call itself
    // forever.
    apply(static_cast<ui::Button&>(box), entry);
    if (entry.mark()) box.setMarkPicture(GetString(entry.mark()));
    // An entry can only tick the box. False looks the same as omitted, so it never clears a tick.
    if (entry.checked()) box.setSelected(true);
}

void apply(ui::LoadingBar& bar, const scene::Node& entry) {
    if (entry.picture()) bar.setPicture(GetString(entry.picture()));
    if (entry.mark()) bar.setBackgroundPicture(GetString(entry.mark()));
    if (entry.percent() != 100) bar.setPercent(entry.percent());
}

void apply(ui::Slider& slider, const scene::Node& entry) {
    if (entry.picture()) slider.setPicture(GetString(entry.picture()));
    if (entry.mark()) slider.setKnobPicture(GetString(entry.mark()));
    if (entry.percent() != 100) slider.setPercent(entry.percent());
}

void apply(ui::TextField& field, const scene::Node& entry) {
    if (entry.hint()) field.setPlaceHolder(GetString(entry.hint()));
    if (entry.limit()) field.setMaxLength(entry.limit());
    if (!entry.label()) return;
    field.setStyle(styleOf(*entry.label()));
    field.setColor(Color3B::hex(entry.label()->color()));
    field.setString(GetString(entry.label()->text()));
}

void apply(ui::Layout& panel, const scene::Node& entry) {
    if (entry.picture()) panel.setBackgroundPicture(GetString(entry.picture()));
    // All 32 bits set means no fill. White as a colour is 0xFFFFFF, so it stays usable. The fill's
    // opacity has no effect without a fill.
    if (entry.fill() != 0xFFFFFFFF) panel.setBackgroundColor(Color3B::hex(entry.fill()), entry.fill_opacity());
    if (entry.clip()) panel.setClippingEnabled(true);
}

void apply(ui::ScrollView& view, const scene::Node& entry) {
    apply(static_cast<ui::Layout&>(view), entry);
    if (entry.horizontal()) view.setDirection(ui::ScrollView::Horizontal);
    if (!entry.bounce()) view.setBounceEnabled(false);
    if (entry.inner()) view.setInnerContainerSize(size(*entry.inner()));
    // List views have no overload of their own: they arrive here as scroll views, and the cast
    // finds those that also take a gap.
    if (auto* list = dynamic_cast<ui::ListView*>(&view); list && entry.gap() != 0) list->setItemsMargin(entry.gap());
}

// Calls apply() for the node's class; derived classes must come first.
template <class Kind, class... Others> void applyKind(Node& node, const scene::Node& entry) {
    // The cast also succeeds for subclasses, so the first match in the list wins. If Button stood
    // before CheckBox, a check box would be treated as a button and lose its mark and tick.
    if (auto* widget = dynamic_cast<Kind*>(&node)) return apply(*widget, entry);
    if constexpr (sizeof...(Others) > 0) {
        // Each step drops one class from the list. A node that matches none of them ends in the
        // branch below, where only the picture is left to set.
        applyKind<Others...>(node, entry);
    } else if (entry.picture()) {
        node.setPicture(GetString(entry.picture()));
    }
}

// In scene files clipping is off by default, even for scroll views.
RefPtr<Node> unclipped(const RefPtr<ui::ScrollView>& view) {
    // This happens on creation, before apply(), so that an entry with clip set can still turn
    // clipping on.
    view->setClippingEnabled(false);
    return view;
}

void applyTouch(ui::Widget& widget, scene::Touch touch) {
    // Usual keeps whatever the widget's class has set. Off disables touch, Block enables it and
    // swallows touches, and any other value enables it but lets touches through.
    if (touch == scene::Touch::Usual) return;
    widget.setTouchEnabled(touch != scene::Touch::Off);
    widget.setSwallowTouches(touch == scene::Touch::Block);
}

}  // namespace

RefPtr<Node> SceneProperties::createNode(const scene::Node& entry) {
    // A kind without a case becomes a plain node, so its children still have a parent.
    switch (entry.kind()) {
        case scene::Kind::Panel: return ui::Layout::create();
        case scene::Kind::Sprite: return Sprite::create();
        case scene::Kind::Image: return ui::ImageView::create();
        case scene::Kind::Text: return ui::Text::create();
        case scene::Kind::Button: return ui::Button::create();
        case scene::Kind::Bar: return ui::LoadingBar::create();
        case scene::Kind::Slider: return ui::Slider::create();
        case scene::Kind::CheckBox: return ui::CheckBox::create();
        case scene::Kind::TextField: return ui::TextField::create();
        case scene::Kind::List: return unclipped(ui::ListView::create());
        case scene::Kind::Scroll: return unclipped(ui::ScrollView::create());
        case scene::Kind::Particles: return ParticleEmitter::create(GetString(entry.file()));
        default: return Node::create();
    }
}

// The properties of the class come first and the general ones after them, so where both affect the
// same thing, such as the size, the general value has the last word.
void SceneProperties::apply(Node& node, const scene::Node& entry) {
    if (entry.name()) node.setName(entry.name()->str());
    if (entry.tag() != 0) node.setTag(entry.tag());
    applyKind<ui::Text, ui::CheckBox, ui::Button, ui::ScrollView, ui::Layout, ui::LoadingBar, ui::Slider,
              ui::TextField>(node, entry);
    if (auto* widget = dynamic_cast<ui::Widget*>(&node)) applyTouch(*widget, entry.touch());

    if (entry.size() && !dynamic_cast<ui::Text*>(&node)) node.setContentSize(size(*entry.size()));
    if (entry.anchor()) node.setAnchorPoint(point(*entry.anchor()));
    // Points are null when omitted, so an explicit position of 0, 0 is applied. Plain numbers are
    // compared with a default instead: an entry can't turn a node that is already rotated by 30
    // back to 0, nor make a hidden one visible.
    if (entry.at()) node.setPosition(point(*entry.at()));
    if (entry.scale()) node.setScale(entry.scale()->x(), entry.scale()->y());
    if (entry.rotation() != 0) node.setRotation(entry.rotation());
    if (entry.skew()) node.setSkew(point(*entry.skew()));
    if (entry.z() != 0) node.setLocalZOrder(entry.z());
    if (entry.hidden()) node.setVisible(false);
    if (entry.opacity() != 255) node.setOpacity(entry.opacity());
    if (entry.color() != 0xFFFFFF) node.setColor(Color3B::hex(entry.color()));
}

// Does nothing for nodes that aren't widgets or without a handler. A name for which the handler
// returns an empty function adds no listener.
void SceneProperties::bind(Node& node, const scene::Node& entry, WidgetCallbackHandler* handler) {
    auto* widget = dynamic_cast<ui::Widget*>(&node);
    if (!widget || !handler) return;
    if (entry.touched()) {
        if (auto callback = handler->onLocateTouchCallback(entry.touched()->str()))
            widget->addTouchEventListener(callback);
    }
    if (entry.click()) {
        if (auto callback = handler->onLocateClickCallback(entry.click()->str()))
            widget->addClickEventListener(callback);
    }
    if (entry.changed()) {
        if (auto callback = handler->onLocateEventCallback(entry.changed()->str())) widget->addEventListener(callback);
    }
}
