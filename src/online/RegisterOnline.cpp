/*
 * Adds the types of the online part to the registry that the caller passes in.
 */
#include "online/RegisterOnline.h"

#include "engine/world/Types.h"
#include "online/analytics/UserTouchTarget.h"
#include "online/kits/ServicesSettings.h"
#include "online/profile/PublicNameController.h"

void RegisterOnline(Types& types) {
    types.Add<PublicNameController>();
    types.Add<ServicesSettings>();
    types.Add<UserTouchTarget>();
}
