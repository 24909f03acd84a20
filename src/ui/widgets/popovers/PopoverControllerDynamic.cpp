/*
 * Creates a new popover for each object shown and destroys it when its fade has ended. Hide
 * detaches the old one from the controller, so the next can open elsewhere while it still fades.
 * `m_lastId` outlives `viewInstance` by the length of that fade.
 */
#include "ui/widgets/popovers/PopoverControllerDynamic.h"

#include "engine/input/Input.h"

void PopoverControllerDynamic::Show(glm::vec3 position, const std::string& header, const std::string& text, int id) {
    Hide();
    // Hide has kept the id, so a repeated Show(7) stops here, while Show(8) stores 8 and goes on.
    if (std::exchange(m_lastId, id) == id) return;
    viewInstance = original->Copy(&Owner()).Find<Popover>();
    Owner().SetPosition(position);
    viewInstance->anchorOrigin = anchorOrigin;
    viewInstance->transformOrigin = transformOrigin;
    viewInstance->gap = gap;
    SetHeader(header);
    SetText(text);
    viewInstance->Show();
}

void PopoverControllerDynamic::Hide() {
    Ref<Popover> leaving = std::exchange(viewInstance, nullptr);
    if (!leaving) return;
    // The old popover fades out where it is, in its size, while the controller moves to the next object.
    auto& rectangle = Rectangle::On(leaving->Owner());
    // Read before the anchors change and set again afterwards, so that the size survives the move
    // to another parent.
    glm::vec2 size = rectangle.Size();
    rectangle.SetAnchors(glm::vec2(0.5f), glm::vec2(0.5f));
    rectangle.SetSize(size);
    leaving->Owner().SetParent(Owner().Parent());
    leaving->Hide().OnComplete([self = Ref<PopoverControllerDynamic>(this), leaving, id = m_lastId] {
        // If Show(8) came during the fade of 7, the id is now 8 and has to stay. The controller
        // itself may be gone by then.
        if (self && self->m_lastId == id) self->m_lastId.reset();
        leaving->Owner().Destroy();
    });
}

void PopoverControllerDynamic::SetHeader(const std::string& header) {
    if (viewInstance) viewInstance->SetHeader(header);
}

void PopoverControllerDynamic::SetText(const std::string& text) {
    if (viewInstance) viewInstance->SetText(text);
}

void PopoverControllerDynamic::OnFrame() {
    if (Engine::Input().WasReleased()) Hide();
}

void PopoverControllerDynamic::OnDisable() {
    // There is no fade here whose end could reset the id, so it is reset directly.
    if (viewInstance) viewInstance->Owner().Destroy();
    m_lastId.reset();
}
