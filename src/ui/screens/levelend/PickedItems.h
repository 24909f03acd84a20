#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"
#include "engine/world/Template.h"

class Card;
enum class RewardType;
struct PickedDrop;

/// What a battle has yielded, one tile after the other.
class PickedItems : public Component {
public:
    Routine Show(int coins, int keys, PickedDrop found);

private:
    Routine ShowTile(Object& tile, int count);
    Card& AddCard(const std::string& name, RewardType);
    Ref<Object> coinsTile, keysTile;  // switched off until they come
    Ref<Object> foundItems;           // gear and receipts go there
    std::shared_ptr<Template> prefCard;

public:
    FIELDS(PickedItems, coinsTile, keysTile, foundItems, prefCard)
};
