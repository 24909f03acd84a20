#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

/// The world that the player fights for, and how many of its sections he has seen. Back from a win, he first sees the
/// old one complete.
class CurrentWorld : public Component {
public:
    void OnStart() override;
    void OnDestroy() override;

private:
    void Show(int level, int reached);
    Routine ChangeFrom(int lastLevel);

    Ref<Text> worldName, sections;
    Ref<Slider> way;

public:
    FIELDS(CurrentWorld, worldName, sections, way)
};
