#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/pointer/PointerEvents.h"

/// A switch in the settings, whose knob glides from side to side.
class SettingsToggle : public Component, public IPointerClick {
public:
    bool isOn = false;      ///< if code sets it, the knob follows in the next frame, and OnUpdate isn't raised
    Signal<bool> OnUpdate;  ///< raised after each tap

    void OnPointerClick(PointerEvent&) override;
    void OnStart() override { Redraw(); }
    void OnFrame() override;

private:
    void Redraw();

    float xMin = 0, xMax = 75;  // the knob's position when the switch is off, and when it is on
    std::shared_ptr<Icon> on, off;
    Ref<Image> icon;
    Ref<Rectangle> slider;
    Ref<Object> onLabel, offLabel;
    bool _prev = false;
    Tween gliding;

public:
    FIELDS(SettingsToggle, xMin, xMax, on, off, icon, slider, onLabel, offLabel, isOn)
};
