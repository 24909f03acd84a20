#pragma once

#include "battle/actors/combat/AttackType.h"
#include "engine/base/Random.h"
#include "engine/data/Forms.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Ease.h"

class ArenaView;
class Combat;
enum class CustomHitTextStyle;
struct CustomHitTextEventData;
struct HealEventData;
struct HitEventData;
struct MissEventData;

/// The numbers and words that rise over fighters. All hits of the same kind that a fighter takes within a few frames
/// are shown as one number.
class HitPopupText : public ArenaDrawer {
public:
    void ShowText(Combat& target, std::string text, CustomHitTextStyle);

    /// A text that is being shown; the newest is the last in the list.
    struct Label {
        std::string text;
        float size;
        Colour colour;
        float intensity = 1;  ///< a factor for how far the text moves sideways
        float scale = 1, showTextDuration = 0;
        Ref<Object> target{};  ///< the text's fighter; once that is destroyed, the text stays where it is
        glm::vec3 place{0};
        float drift = 0, age = 0;
        glm::vec2 extent{0};  ///< width and height of the text in a font of size 1
    };
    const std::vector<Label>& Labels() const { return labels; }

    void OnCreate() override;
    void OnLateFrame() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -1000; }  // draws the texts over all health bars

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Labels}; }

    struct Damage {
        Ref<Combat> to;
        AttackType attackType;
        bool isCritical, isDeadShot;
        float sum;
    };
    struct Heal {
        Ref<Combat> to;
        int sum;
    };
    void OnHitEvent(const HitEventData&);
    void OnHealEvent(const HealEventData&);
    void OnMissEvent(const MissEventData&);
    void EndBatch();
    void ShowDamage(Combat& target, const Damage&);
    void ShowHeal(Combat& target, int value);
    void ShowMiss(Combat& target);
    void Add(Combat& target, Label);
    float Risen(const Label&, Ease) const;
    glm::vec2 PlaceOf(const ArenaView&, const Label&) const;
    void DrawLabel(Batch&, const ArenaView&, const Label&) const;

    float animationDuration = 1;  // seconds in which a text rises and shrinks
    float fontSize = 0.7f;        // the height of a text, in units of the arena
    glm::vec3 offsetInitialPosition{0, 1, 0}, offsetFinalPosition{0, 3, 0};
    float randomMinX = -0.5f, randomMaxX = 0.5f, targetAlpha = 1;

    // The hits that are being added up now, and those that wait to be shown: the newest first, one in each frame.
    std::vector<Damage> frameHits, delayJobs;
    std::vector<Heal> frameHeals;
    std::vector<Ref<Combat>> frameMiss;
    int frames = 0, eventsCountEmitted = 0;
    Random chance;  // not the battle's Random, so that these texts never change the course of a battle
    std::vector<Label> labels;

public:
    FIELDS(HitPopupText, animationDuration, fontSize, offsetInitialPosition, offsetFinalPosition, randomMinX,
           randomMaxX, targetAlpha)
};
