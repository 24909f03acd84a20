#pragma once

#include "battle/actors/combat/AttackType.h"
#include "engine/base/Random.h"
#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Rect.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Ease.h"

class ArenaView;
class Combat;
class Rectangle;
enum class CustomHitTextStyle;
struct CustomHitTextEventData;
struct HealEventData;
struct HitEventData;
struct MissEventData;

/// The numbers and words that rise over fighters. Each enemy has only one number, which adds up his hits, so that he
/// can still be seen. Hits of the same kind on the hero are added up for a few frames.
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
        bool isCriticalHit = false;  ///< a critical hit on an enemy: it gets a yellow rim
        bool bursts = false;         ///< a critical hit that is also a large one: there is a star behind it
        bool isLoud = false;         ///< it tells how many enemies were hit at once
        bool isForPlayer = false;    ///< words that tell the player what to do
        bool isOfHero = false;       ///< the text belongs to the hero, not to another fighter
        bool isOfBoss = false;
        float sum = 0;            ///< the damage that an enemy's number adds up; 0 for other texts
        bool isOutdated = false;  ///< the fighter has a newer text, at least as large, so this one is paler
        glm::vec2 extent{0};      ///< width and height of the text in a font of size 1
        Ref<Object> target{};     ///< the text's fighter; once that is destroyed, the text stays where it is
        glm::vec3 place{0};
        float drift = 0, age = 0;
        float beside = 0;     ///< how far to the right of its fighter it is shown
        float lift = 0;       ///< how far newer texts have pushed this one up
        float clearness = 0;  ///< its opacity: 0 once it is left out, since there are too many numbers
    };
    const std::vector<Label>& Labels() const { return labels; }
    /// Where a text is drawn at this scale, in pixels from the upper left corner of the screen.
    Rect Shown(const ArenaView&, const Label&, float scale) const;
    /// No more numbers of enemies than this are seen at the same time.
    static constexpr int mostNumbers = 6;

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
    void Count(Combat& enemy, const Damage&);
    void AddTo(Label&, const Damage&) const;
    float ComparedToUsual(float damage) const;
    void ShowHeal(Combat& target, int value);
    void ShowMiss(Combat& target);
    void ShowForPlayer(Combat& target, std::string text);
    void ShowLoudly(Combat& target, std::string text);
    void Add(Combat& target, Label);
    float Ceiling() const;
    bool AreMany() const;
    void LeaveOutSome();
    bool LiesBehindWords(const ArenaView&, const Label&) const;
    void MoveBesideHealth(const ArenaView&);
    void LiftOlderLabels(const ArenaView&);
    float Risen(const Label&, Ease) const;
    glm::vec2 PlaceOf(const ArenaView&, const Label&) const;
    Rect AboveFight(const ArenaView&, glm::vec2 extent) const;
    void DrawLabel(Batch&, const ArenaView&, const Label&) const;
    void DrawBurst(Batch&, const Label&, const Rect& words, float opacity) const;

    float animationDuration = 0.8f;  // seconds in which a text rises and shrinks
    float fontSize = 0.55f;          // the height of a text, in units of the arena
    glm::vec3 offsetInitialPosition{0}, offsetFinalPosition{0, 1.2f, 0};
    float randomMinX = -0.5f, randomMaxX = 0.5f, targetAlpha = 1;
    std::shared_ptr<Icon> burst;     // the picture behind a critical hit
    Ref<Rectangle> bossBar, banner;  // the health bar of bosses, and what explains an ability: texts stay below them

    // The hits that are being added up now, and those that wait to be shown: the newest first, one in each frame.
    std::vector<Damage> frameHits, delayJobs;
    std::vector<Heal> frameHeals;
    std::vector<Ref<Combat>> frameMiss;
    int frames = 0, eventsCountEmitted = 0;
    bool isCrowded = false;
    float usualHit = 0;  // the average of the hits on enemies; the latest ones count most
    Random chance;       // not the battle's Random, so that these texts never change the course of a battle
    std::vector<Label> labels;

public:
    FIELDS(HitPopupText, animationDuration, fontSize, offsetInitialPosition, offsetFinalPosition, randomMinX,
           randomMaxX, targetAlpha, burst, bossBar, banner)
};
