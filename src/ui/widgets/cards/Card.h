#pragma once

#include <optional>
#include <string>

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "settings/schema/GearType.h"

/// How a card looks. Locked: a silhouette and a lock. Ready: it glows and bobs. Taken: dim, with a tick. Chosen: it
/// only glows.
enum class CardState { Plain, Locked, Ready, Taken, Chosen };
NAMES(CardState, Plain, Locked, Ready, Taken, Chosen)

/// The card used for heroes, gear, abilities, offers and rewards.
///
///     {template: Card, Card: {picture: FeatherHat, quality: Epic, level: "10"}}
class Card : public Component {
public:
    void SetPicture(std::shared_ptr<Icon>);
    /// Sets the background colour and the pips. A card without a quality keeps the background of its template.
    void SetQuality(GearQuality);
    /// The pips as markup for a Text: one for the lowest quality of heroes or gear, and one more for each above it.
    static std::string Pips(int quality);
    void SetLevel(std::string);  ///< writes the level at the top left
    void SetCount(std::string);  ///< writes the count at the bottom right
    CardState State() const { return state; }
    void SetState(CardState);
    /// Lets the card spring up to its size; the higher the index, the later it starts.
    void Enter(int index);

    void OnCreate() override;
    void OnEnable() override { SetState(state); }
    void OnDisable() override { bobbing.Kill(); }

private:
    std::shared_ptr<Icon> picture;
    std::optional<GearQuality> quality;
    std::string level, count;
    CardState state = CardState::Plain;

    Ref<Rectangle> face;
    Ref<Image> ground, pictureImage;
    Ref<EffectGroup> effects;
    Ref<Text> levelText, countText, pips;
    Ref<Object> glow, lock, tick;
    Tween bobbing;

public:
    FIELDS(Card, picture, quality, level, count, state, face, ground, pictureImage, effects, levelText, countText, pips,
           glow, lock, tick)
    CALLS(SetState, Enter)
};
