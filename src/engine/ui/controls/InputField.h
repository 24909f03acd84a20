#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A line of text that the player can edit. A tap starts editing; Return, Escape or a tap elsewhere ends it.
class InputField : public Graphic, public IPointerClick, public ICancel {
public:
    Event onChange;  ///< raised with the text after each change
    Event onEnd;     ///< raised with the text when the player has finished
    bool interactable = true;

    const std::string& Value() const { return value; }
    void SetValue(std::string);
    bool IsWriting() const { return writing; }

    void OnPointerClick(PointerEvent&) override;
    void OnCancel() override { End(); }
    void OnFrame() override;
    void OnCreate() override { Show(); }
    void OnDisable() override { writing = false; }
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    void Edit();
    void End();
    void Show();

    std::string value;
    int limit = 0;  // greatest number of characters; 0: no limit
    Ref<Text> label;
    Ref<Object> hint;  // shown while the text is empty and isn't being edited
    bool writing = false;

public:
    FIELDS_WITH_BASE(InputField, Graphic, value, limit, label, hint, onChange, onEnd)
};
