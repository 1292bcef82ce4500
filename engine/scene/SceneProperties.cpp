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
    if (label.area()) style.area = size(*label.area());
    return style;
}

void put(ui::Text& shown, const scene::Label& label) {
    shown.setStyle(styleOf(label));
    shown.setTextColor(Color3B::hex(label.color()));
    shown.setString(GetString(label.text()));
}

void apply(ui::Text& label, const scene::Node& r) {
    if (r.label()) put(label, *r.label());
}

void apply(ui::Button& button, const scene::Node& r) {
    if (r.picture()) button.setPictures(GetString(r.picture()), GetString(r.pressed()), GetString(r.disabled()));
    if (r.zoom() != 0.1f) button.setZoomScale(r.zoom());
    if (!r.label()) return;
    put(button.getCaption(), *r.label());
    if (r.label()->shift()) button.setCaptionShift(point(*r.label()->shift()));
}

void apply(ui::CheckBox& box, const scene::Node& r) {
    apply(static_cast<ui::Button&>(box), r);
    if (r.mark()) box.setMarkPicture(GetString(r.mark()));
    if (r.checked()) box.setSelected(true);
}

void apply(ui::LoadingBar& bar, const scene::Node& r) {
    if (r.picture()) bar.setPicture(GetString(r.picture()));
    if (r.mark()) bar.setBackgroundPicture(GetString(r.mark()));
    if (r.percent() != 100) bar.setPercent(r.percent());
}

void apply(ui::Slider& slider, const scene::Node& r) {
    if (r.picture()) slider.setPicture(GetString(r.picture()));
    if (r.mark()) slider.setKnobPicture(GetString(r.mark()));
    if (r.percent() != 100) slider.setPercent(r.percent());
}

void apply(ui::TextField& field, const scene::Node& r) {
    if (r.hint()) field.setPlaceHolder(GetString(r.hint()));
    if (r.limit()) field.setMaxLength(r.limit());
    if (!r.label()) return;
    field.setStyle(styleOf(*r.label()));
    field.setColor(Color3B::hex(r.label()->color()));
    field.setString(GetString(r.label()->text()));
}

void apply(ui::Layout& panel, const scene::Node& r) {
    if (r.picture()) panel.setBackgroundPicture(GetString(r.picture()));
    if (r.fill() != 0xFFFFFFFF) panel.setBackgroundColor(Color3B::hex(r.fill()), r.fill_opacity());
    if (r.clip()) panel.setClippingEnabled(true);
}

void apply(ui::ScrollView& view, const scene::Node& r) {
    apply(static_cast<ui::Layout&>(view), r);
    if (r.horizontal()) view.setDirection(ui::ScrollView::Horizontal);
    if (!r.bounce()) view.setBounceEnabled(false);
    if (r.inner()) view.setInnerContainerSize(size(*r.inner()));
    if (auto* list = dynamic_cast<ui::ListView*>(&view); list && r.gap() != 0) list->setItemsMargin(r.gap());
}

// Calls apply() for the node's class; derived classes must come first.
template <class Kind, class... Others> void applyKind(Node& node, const scene::Node& r) {
    if (auto* widget = dynamic_cast<Kind*>(&node)) return apply(*widget, r);
    if constexpr (sizeof...(Others) > 0) {
        applyKind<Others...>(node, r);
    } else if (r.picture()) {
        node.setPicture(GetString(r.picture()));
    }
}

// In scene files clipping is off by default, even for scroll views.
RefPtr<Node> unclipped(const RefPtr<ui::ScrollView>& view) {
    view->setClippingEnabled(false);
    return view;
}

void applyTouch(ui::Widget& widget, scene::Touch touch) {
    if (touch == scene::Touch::Usual) return;
    widget.setTouchEnabled(touch != scene::Touch::Off);
    widget.setSwallowTouches(touch == scene::Touch::Block);
}

}  // namespace

RefPtr<Node> SceneProperties::createNode(const scene::Node& record) {
    switch (record.kind()) {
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
        case scene::Kind::Particles: return ParticleEmitter::create(GetString(record.file()));
        default: return Node::create();
    }
}

void SceneProperties::apply(Node& node, const scene::Node& r) {
    if (r.name()) node.setName(r.name()->str());
    if (r.tag() != 0) node.setTag(r.tag());
    applyKind<ui::Text, ui::CheckBox, ui::Button, ui::ScrollView, ui::Layout, ui::LoadingBar, ui::Slider,
              ui::TextField>(node, r);
    if (auto* widget = dynamic_cast<ui::Widget*>(&node)) applyTouch(*widget, r.touch());

    if (r.size() && !dynamic_cast<ui::Text*>(&node)) node.setContentSize(size(*r.size()));
    if (r.anchor()) node.setAnchorPoint(point(*r.anchor()));
    if (r.at()) node.setPosition(point(*r.at()));
    if (r.scale()) node.setScale(r.scale()->x(), r.scale()->y());
    if (r.rotation() != 0) node.setRotation(r.rotation());
    if (r.skew()) node.setSkew(point(*r.skew()));
    if (r.z() != 0) node.setLocalZOrder(r.z());
    if (r.hidden()) node.setVisible(false);
    if (r.opacity() != 255) node.setOpacity(r.opacity());
    if (r.color() != 0xFFFFFF) node.setColor(Color3B::hex(r.color()));
}

void SceneProperties::bind(Node& node, const scene::Node& r, WidgetCallbackHandler* handler) {
    auto* widget = dynamic_cast<ui::Widget*>(&node);
    if (!widget || !handler) return;
    if (r.touched()) {
        if (auto callback = handler->onLocateTouchCallback(r.touched()->str())) widget->addTouchEventListener(callback);
    }
    if (r.click()) {
        if (auto callback = handler->onLocateClickCallback(r.click()->str())) widget->addClickEventListener(callback);
    }
    if (r.changed()) {
        if (auto callback = handler->onLocateEventCallback(r.changed()->str())) widget->addEventListener(callback);
    }
}
