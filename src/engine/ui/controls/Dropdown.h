#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

/// Lets the player choose one of several texts. A tap opens the list, and a tap on a text of the list chooses it.
class Dropdown : public Component, public IPointerClick {
public:
    Event onChange;  ///< raised with the index of the new choice if it is a different one

    int Value() const { return value; }
    void SetValue(int);
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string>);

    void OnPointerClick(PointerEvent&) override;
    void OnCreate() override;

private:
    void Fill();
    void Show();

    int value = 0;
    std::vector<std::string> options;
    Ref<Text> label;
    Ref<Object> list;  // contains the choices; only active while it is open
    Ref<Button> item;  // template for a choice, inside the list

public:
    FIELDS(Dropdown, options, label, list, item)
};
