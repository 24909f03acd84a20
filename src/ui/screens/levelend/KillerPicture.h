#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/models/Sprites.h"
#include "engine/ui/Visual.h"
#include "engine/world/Object.h"

class ModelView;

/// Shows the enemy or hazard that has struck the hero down. If there is no picture of it, `medal` is hidden.
class KillerPicture : public Graphic {
public:
    void OnStart() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    Ref<Object> medal;
    Ref<ModelView> body;
    std::shared_ptr<Icon> icon;  // for hazards without a model
    Sprite painted;

public:
    FIELDS_WITH_BASE(KillerPicture, Graphic, medal)
};
