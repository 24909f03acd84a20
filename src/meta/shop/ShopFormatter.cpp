/*
 * Turns ids into texts for the player. A shop item's key is built from its id and the kind of
 * text, then looked up in the engine's terms. Pre-boosters use the ability texts instead.
 */
#include "meta/shop/ShopFormatter.h"

#include "abilities/AbilityTexts.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"

// The id "gems1" with the kind "title" gives the key "shop.gems1.title".
static std::string TextOfItem(const std::string& id, const char* kind) {
    return Engine::Terms().Find("shop." + id + "." + kind);
}

std::string ShopFormatter::GetTitle(const std::string& id) {
    return TextOfItem(id, "title");
}
std::string ShopFormatter::GetSubTitle(const std::string& id) {
    return TextOfItem(id, "subtitle");
}
std::string ShopFormatter::GetDescription(const std::string& id) {
    return TextOfItem(id, "description");
}
std::string ShopFormatter::GetContent(const std::string& id) {
    return TextOfItem(id, "contains");
}

std::string PreboosterLocalizeFormatter::GetTitle(const std::string& id) {
    return GetAbilityTitle(id);
}
std::string PreboosterLocalizeFormatter::GetDescription(const std::string& id) {
    return GetAbilityDescription(id);
}
