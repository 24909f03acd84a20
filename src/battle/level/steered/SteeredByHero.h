#pragma once

#include <glm/gtc/quaternion.hpp>
#include <optional>
#include <vector>

#include "battle/level/hazards/InteractiveObstacle.h"
#include "settings/catalogue/Ability.h"

class HitTally;

/// Something in a section that the hero steers by where he walks, and that hits his enemies for him. It works only
/// while he is in its section.
class SteeredByHero : public InteractiveObstacle {
public:
    void OnFrame() override;
    /// To be called when all enemies of its section are dead: there is nobody left to use it on.
    void HideSigns();

protected:
    /// Called in each frame, with the hero's place on the ground.
    virtual void Steer(glm::vec3 hero, float seconds) = 0;
    /// What tells the hero to use it, such as arrows and rings. Some of them may be null.
    virtual std::vector<Object*> Signs() const { return {}; }

    /// For OnStart(): if the content lacks parts of the thing, switches it off and throws an error that names them.
    void Needs(bool hasThem, const char* parts);

    /// Starts `ability` there, in the hero's name, with that factor for its radius. If it shoots, it does so in that
    /// direction.
    void Strike(glm::vec3 place, float size = 1, std::optional<glm::quat> direction = {});
    /// Strikes there if an enemy is within reach, and then can't do so again for `pause` seconds.
    void StrikeWhoIsNear(glm::vec3 place, float reach, float pause, float size = 1);
    /// The place nearest to the thing that the hero covers on the screen, from his feet to his head.
    static glm::vec3 NearestCovered(glm::vec3 hero, glm::vec3 thing);
    /// Whether it strikes without the hero's doing. Then the banner still has to explain it afterwards.
    virtual bool StrikesByItself() const { return false; }
    void EndInvitation();       ///< to be called when the hero uses it: then it needn't be announced any more
    static void ShakeCamera();  ///< when something heavy hits the ground
    void Sound();               ///< plays `sound`, which answers what the hero has done with it

    void InternalOnActivate() override {}
    void InternalOnDeactivate() override;

    std::shared_ptr<Ability> ability;  // if it has an icon, a banner explains it when the thing begins
    float untilStrike = 0;             // seconds until StrikeWhoIsNear() can strike again

private:
    void Announce();

    std::string sound;
    Ref<Object> barrier;   // stands in the hero's way until all enemies are dead
    Ref<Object> overhang;  // hidden once he has left the section, since it would cover the wall of the next one
    float delay = 0;       // seconds until it begins, so that the hero looks on; it begins at once when he comes near
    float untilAnnounced = 0.4f;  // what begins later than that is explained before it does
    bool isAnnounced = false, hidesSigns = false;
    std::shared_ptr<HitTally> tally;  // counts whom it hits, also over several strikes that follow one another

public:
    FIELDS(SteeredByHero, ability, sound, barrier, overhang, delay)
};
