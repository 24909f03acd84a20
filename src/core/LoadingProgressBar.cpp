/*
 * Reads and writes the progress directly on the owner's Slider, without a copy.
 */
#include "core/LoadingProgressBar.h"

#include "engine/ui/Slider.h"

float LoadingProgressBar::Value() const {
    return Owner().Find<Slider>()->Value();
}
void LoadingProgressBar::SetValue(float value) {
    Owner().Find<Slider>()->SetValue(value);
}
