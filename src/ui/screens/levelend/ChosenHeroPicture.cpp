#include "ui/screens/levelend/ChosenHeroPicture.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/cards/HeroFigure.h"

std::string ChosenHeroPicture::HeroName() const {
    auto& heroes = Runtime::PlayerSettings();
    if (friendNumber == 0) return heroes.Character();
    auto friends = Runtime::GameSettings().allowedCharacters();
    std::erase_if(friends, [&](auto& name) { return name == heroes.Character() || !heroes.IsCharacterOpened(name); });
    return friendNumber <= int(friends.size()) ? friends[std::size_t(friendNumber - 1)] : "";
}

void ChosenHeroPicture::OnStart() {
    auto& image = *Owner().Find<Image>();
    auto name = HeroName();
    if (name.empty()) return Owner().SetActive(false);
    if (auto* hero = PlayerSettings::GetCharacterAttributes(name)) {
        auto posed = Engine::Assets().Find<Icon>(hero->Name + pose);
        if (posed || hero->preview) image.icon = posed ? posed : hero->preview;
    }
    StandOnFeet(image, unit);
}
