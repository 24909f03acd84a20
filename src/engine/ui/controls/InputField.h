#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A line of text that the player writes. A tap on it begins; Return, Escape or a tap elsewhere ends.
class InputField : public Graphic, public IPointerClick, public ICancel {
public:
    Event onChange;  ///< with the text, after each edit
    Event onEnd;     ///< with the text, when the player has finished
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
    int limit = 0;  // of characters; 0: none
    Ref<Text> label;
    Ref<Object> hint;  // seen while nothing is written
    bool writing = false;

public:
    FIELDS_WITH_BASE(InputField, Graphic, value, limit, label, hint, interactable, onChange, onEnd)
};
