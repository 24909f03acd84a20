/*
 * Keeps the index of the chosen text and shows that text in a label. A tap opens or closes the
 * list, and each opening builds the choices anew from a hidden template. Tapping a choice closes
 * the list and goes through SetValue, which raises onChange only if the index differs.
 */
#include "engine/ui/controls/Dropdown.h"

#include <algorithm>

void Dropdown::OnCreate() {
    if (list) list->SetActive(false);
    if (item) item->Owner().SetActive(false);
    Show();
}

void Dropdown::SetOptions(std::vector<std::string> wanted) {
    options = std::move(wanted);
    Show();
}

void Dropdown::SetValue(int wanted) {
    // With three options, 5 becomes 2; without options, the index is 0.
    wanted = std::clamp(wanted, 0, std::max(int(options.size()) - 1, 0));
    if (std::exchange(value, wanted) == wanted) return;
    Show();
    onChange.Raise(value);
}

void Dropdown::Show() {
    if (label) label->SetValue(std::size_t(value) < options.size() ? options[std::size_t(value)] : "");
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (!list || !item) return;
    bool opens = !list->IsActiveSelf();
    if (opens) Fill();
    list->SetActive(opens);
}

void Dropdown::Fill() {
    // Walks a copy of the list of children, so that Destroy can't disturb the loop.
    for (auto* old : std::vector(item->Owner().Parent()->Children()))
        if (old != &item->Owner()) old->Destroy();
    for (int i = 0; i < int(options.size()); ++i) {
        auto& choice = item->Owner().Copy(item->Owner().Parent());
        choice.name = options[std::size_t(i)];
        choice.SetActive(true);
        if (auto* text = choice.FindInChildren<Text>(Object::Look::All)) text->SetValue(options[std::size_t(i)]);
        choice.Find<Button>()->onClick.Subscribe([this, i] {
            list->SetActive(false);
            SetValue(i);
        });
    }
}
