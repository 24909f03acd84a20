#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/hud/LevelProgressView.h"

class Ability;
struct SectionData;

/// Lets the hero pick up abilities and use active ones, and announces each: the first time by a banner that explains
/// it, later only by its name, which rises over him. A banner would cover a boss: what is new during his fight is only
/// named, and explained the next time. Once the gate is open, a banner soon fades, since the hero walks up to it. When
/// the hero uses the same ability several times in a row, only the first time is announced.
///
/// What the hero can use in an arena is explained in the same way, but not after he has used it. It goes before his
/// skills: their banner makes way for it, and comes again if it was seen for less than a second. Nothing replaces the
/// banner of such an offer until the player has read it, or the hero has used it: a new skill is named and then waits,
/// and what goes off as soon as he takes it is explained the next time. At most one explanation waits.
class ActiveAbilityExecutor : public Component {
public:
    bool CanPickup(const Ability&) const;
    bool Pickup(std::shared_ptr<const Ability>, std::optional<glm::vec3> place = {});
    /// Returns false if the ability can't be used: the hero is dead, or the ability needs a target and there is none.
    bool Execute(const Ability&);
    void Announce(const Ability&);
    /// Announces something in the arena that the hero can use. During a boss's fight, its name appears twice in large
    /// letters above the boss's health bar, from the end of his introduction, unless EndInvitation() comes before.
    void Invite(const Ability&);
    /// The same with other words, but only during a boss's fight.
    void Invite(std::string words);
    /// Shows such words once, for example where he is safe. They stay even if he uses something meanwhile.
    void Warn(std::string words);
    void EndInvitation(const Ability& used);
    bool IsExplaining() const;  ///< whether a banner is shown
    /// The opacity of the banner. If `levelProgress` is set, because the banner lies over it, that fades out as the
    /// banner fades in.
    void SetCanvasGroupAlpha(float value);

    void OnCreate() override;
    void OnFrame() override;

private:
    Routine ExplainDropsOf(const SectionData&);
    bool CanBeAnnounced(const Ability&) const;      ///< whether it has a picture and a name
    static bool IsNew(const std::string& ability);  ///< whether it wasn't explained on this device yet
    /// A skill that the hero has, something in the arena that he can use, or something that he has used there.
    enum class Subject { Skill, Offer, Used };
    /// What a banner says about an ability.
    struct Explanation {
        std::string ability;  // its id
        std::shared_ptr<Icon> icon;
        std::string title, words;
        Subject subject = Subject::Skill;
    };
    static Explanation ExplanationOf(const Ability&, Subject);
    static void Name(const Ability&);
    void Explain(const Explanation&);
    void ExplainLater(const Ability&);
    void EndOffer();  ///< other banners may replace the one that is shown
    Routine ShowBanner();
    void ShowAboveBoss(std::string words, int times, bool endsWithUse);
    Routine RepeatInvitation(std::string title, int times, bool endsWithUse);
    void FadeInvitation(float opacity);
    Tween ScaleBanner(float scale);
    void FadeBanner(float opacity);

    Ref<LevelProgressView> levelProgress;
    Ref<FadeGroup> activateAbilityInfoPanel;
    Ref<Image> activateAbilityImage;
    Ref<Text> activateAbilityName, activateAbilityDesc;
    Ref<Text> invitation;   // has a FadeGroup
    std::string announced;  // the id of the ability that came last
    bool isBossFight = false, isInviting = false;
    bool isGateOpen = false;  // the hero is on his way out of the section
    double enteredAt = -1;    // the time at which he came into the section
    RoutineHandle explainingDrops, showingBanner, showingInvitation;
    Explanation explained;               // what the banner says now, or has said last
    std::optional<Explanation> waiting;  // comes when no banner is shown any more

public:
    FIELDS(ActiveAbilityExecutor, levelProgress, activateAbilityInfoPanel, activateAbilityImage, activateAbilityName,
           activateAbilityDesc, invitation)
};
