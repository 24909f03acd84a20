#include "online/kits/ServicesSettings.h"

#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/system/GameInfo.h"

std::string ServicesSettings::BUNDLE_ID() {
    return LowerCase(Engine::Game().name);
}

std::shared_ptr<ServicesSettings> ServicesSettings::Load() {
    auto settings = Engine::Assets().Find<ServicesSettings>("ServicesSettings");
    return settings ? settings : std::make_shared<ServicesSettings>();
}
