#pragma once

#include <functional>
#include <optional>

#include "engine/world/Template.h"

class Ability;
class AbilityDrop;
class Combat;
class Enemy;
class EquipGear;
class GearDrop;
class GearReceiptDrop;
enum class GearType;
struct DropAbilities;
struct LevelSectionDrop;
struct SectionData;

/// When the hero enters a section, decides by chance what its enemies will drop. Drops it when they die.
class DropController : public Component {
public:
    /// With `mapBuilding`, the drop isn't registered in the active section. So it doesn't fly to the hero when the
    /// section's enemies are dead, and gear or receipts in it aren't given to the player.
    AbilityDrop& DropAbility(std::shared_ptr<Ability> nextGenAbility, glm::vec3 position, bool mapBuilding);
    GearDrop& DropGear(const EquipGear&, glm::vec3 position, bool mapBuilding);
    GearReceiptDrop& DropGearReceipt(GearType, int count, glm::vec3 position, bool mapBuilding);
    static std::shared_ptr<Ability> GetAbility(const std::string& id);

    /// Whether the ability exists and may drop now, which its `dropRules` decide.
    static bool MayDrop(const Ability*);
    /// Returns the entries of `src` whose ability may drop now.
    template <class T, class Extract>
    static std::vector<T> FilterAllowedForDrop(std::vector<T> src, Extract extract) {
        std::erase_if(src, [&](const T& entry) { return !MayDrop(extract(entry)); });
        return src;
    }
    static void ShowAbilityChoicePopup(const std::vector<DropAbilities>&);
    /// The entry in LevelController::OnMapData that says that the ability with this id has been dropped.
    static std::string DroppedKey(const std::string& ability);

    void OnEnable() override;
    void OnDisable() override { listening.Dispose(); }

private:
    using Factory = std::function<void(glm::vec3 position)>;
    void OnSectionChanged(const SectionData&);
    void Plan(const LevelSectionDrop&, const std::vector<Combat*>& enemies);
    Factory FactoryFor(const LevelSectionDrop&);
    void OnEnemyDie(Enemy&);
    void OnSectionClean();

    std::shared_ptr<Template> prefDrop, prefGearDrop, prefGearReceiptDrop;
    std::vector<std::pair<Ref<Combat>, Factory>> dropSetup;  // what each enemy drops when it dies
    std::vector<Factory> dropOnLastEnemy;
    std::optional<glm::vec3> lastEnemyDiePosition;
    Disposables listening;

public:
    FIELDS(DropController, prefDrop, prefGearDrop, prefGearReceiptDrop)
};
