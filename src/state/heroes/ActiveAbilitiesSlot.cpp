#include "state/heroes/ActiveAbilitiesSlot.h"

#include <algorithm>

#include "core/Runtime.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipAbility.h"

void ActiveAbilitiesSlot::SetAbility(std::shared_ptr<::Ability> next, int uses) {
    ability = std::move(next);
    avaliable = uses;
    equipment = nullptr;
    OnAbilityChanged.Raise(ability);
}

void ActiveAbilitiesSlot::SetAvaliable(int uses) {
    if (uses == avaliable) return;
    avaliable = uses;
    if (equipment) equipment->count = std::max(uses, 0);
    OnAvaliableChanged.Raise(uses);
}

void ActiveAbilitiesSlot::Equip(std::shared_ptr<EquipAbility> item) {
    SetAbility(Runtime::GameSettings().GameObjectsFactory()->AbilityInstantiate(item->id), item->count);
    equipment = std::move(item);
}
