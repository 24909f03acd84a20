#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

/// Lets the player choose one of several texts. A tap opens the list of them, another one chooses.
class Dropdown : public Component, public IPointerClick {
public:
    Event onChange;  ///< with the number of the choice, from 0, only when it is a new one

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
    Ref<Object> list;  // holds the choices while it is open
    Ref<Button> item;  // inside the list: what one choice looks like

public:
    FIELDS(Dropdown, value, options, label, list, item, onChange)
};
