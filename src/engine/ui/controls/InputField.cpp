/*
 * Lets the player type a line of text into a label. A tap selects the field and starts writing,
 * and OnFrame then edits the value until Return is pressed or something else is selected. Edits go
 * through SetValue, which applies the limit and reports changes.
 */
#include "engine/ui/controls/InputField.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"

/// Returns the first `count` characters. If `count` is -3, for example, returns all but the last three.
static std::string FirstOf(const std::string& text, int count) {
    // Byte offsets of the character ends, so that a cut never splits a character. For "aé" they
    // are 0, 1 and 3, and a count of -1 cuts at 1, which leaves "a".
    std::vector<std::size_t> ends{0};
    for (std::string_view rest = text; !rest.empty();) {
        TakeCharacter(rest);
        ends.push_back(text.size() - rest.size());
    }
    int all = int(ends.size()) - 1;
    return text.substr(0, ends[std::size_t(std::clamp(count < 0 ? all + count : count, 0, all))]);
}

void InputField::SetValue(std::string wanted) {
    if (limit > 0) wanted = FirstOf(wanted, limit);
    if (value == wanted) return;
    value = std::move(wanted);
    Show();
    onChange.Raise(value);
}

void InputField::Show() {
    if (label) label->SetValue(value);
    if (hint) hint->SetActive(value.empty() && !writing);
}

void InputField::OnPointerClick(PointerEvent&) {
    if (!interactable) return;
    writing = true;
    Engine::Ui().pointer.Select(&Owner());
    Show();
}

void InputField::OnFrame() {
    if (!writing) return;
    if (Engine::Ui().pointer.Selected() != &Owner() || Engine::Input().WasPressed("Return")) return End();
    Edit();
}

void InputField::Edit() {
    auto& input = Engine::Input();
    std::string edited = value + input.Typed();
    if (input.WasPressed("Backspace")) edited = FirstOf(edited, -1);
    SetValue(edited);
}

void InputField::End() {
    // Ensures that onEnd is raised once for each time of writing.
    if (!std::exchange(writing, false)) return;
    Show();
    onEnd.Raise(value);
}

/// Draws the cursor, a blinking line after the last character.
void InputField::Draw(Batch& batch, const Rect& box, float opacity) {
    if (!writing || !label || std::fmod(Engine::Time().Real(), 1.0) > 0.5) return;
    Rect caret = label->Caret();
    auto& letters = Rectangle::On(label->Owner());
    Rect space = letters.Box();
    // The caret is measured down from the label's upper left corner. It goes through the label's
    // units and the screen into the field's units, since the two rectangles may differ in position
    // and scale.
    glm::vec2 local = letters.ToScreen({space.at.x + caret.at.x, space.End().y - caret.at.y});
    glm::vec2 mine = Rectangle::On(Owner()).FromScreen(local);
    Rect own = Rectangle::On(Owner()).Box();
    // Starting 0.12 of the height lower, with a length of 0.76, leaves equal gaps above and below.
    glm::vec2 at = box.at + glm::vec2(mine.x - own.at.x + 4, own.End().y - mine.y + caret.size.y * 0.12f);
    batch.Panel({at, {5, caret.size.y * 0.76f}}, 2, Fade(label->colour, opacity));
}
