/*
 * Builds an accordion from the children of an object. A tap on a header goes to the container and
 * not straight to its section, because the container has to close the others too. Each section
 * then animates its own height and ignores a call that doesn't change its state.
 */
#include "ui/widgets/motion/CollapseContainer.h"

#include "engine/base/Error.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/labels/ClickCallback.h"

void CollapseItem::OnCreate() {
    container = &Rectangle::On(Owner());
    header = Rectangle::Of(Owner().FindDeep("Header"));
    content = Rectangle::Of(Owner().FindDeep("Content"));
    if (!header || !content) throw Error("a section of an accordion has a Header and a Content");
    // Measured only here, so the section has to be open and at its full height when it is created.
    contentHeight = container->Size().y;
    header->Owner().Add<ClickCallback>().callback = [self = Ref<CollapseItem>(this)] {
        if (self && self->CollapseContainer) self->CollapseContainer->Activate(*self);
    };
}

void CollapseItem::Activate(bool value) {
    const float seconds = 0.3f;
    // `Activated` starts as true, so the container's first call closes all sections but the first,
    // which is open already.
    if (std::exchange(Activated, value) == value || !header || !content) return;
    resizing.Kill();  // otherwise the running animation could hide the content at its end
    // The content has to be visible before the section grows, or it would open onto nothing.
    if (value) content->Owner().SetActive(true);
    resizing = ResizeTo(*container, {content->Size().x, value ? contentHeight : header->Size().y}, seconds);
    if (!value) resizing.BoundTo(*content).OnUpdate([shown = content] { shown->Owner().SetActive(false); });
}

void CollapseContainer::OnCreate() {
    for (auto* section : Owner().Children()) {
        auto& item = section->Add<CollapseItem>();
        item.CollapseContainer = this;
        child.push_back(&item);
    }
}

void CollapseContainer::Activate(int idx) {
    // `i++` runs before `item` is tested, so a section that is gone still counts and the others
    // keep their indices.
    for (int i = 0; auto& item : child)
        if (bool open = i++ == idx; item) item->Activate(open);
}

void CollapseContainer::Activate(const CollapseItem& item) {
    auto found = std::ranges::find(child, &item, &Ref<CollapseItem>::Get);
    // Tapping the open section passes its own index again, so it stays open.
    Activate(found == child.end() ? -1 : int(found - child.begin()));
}
