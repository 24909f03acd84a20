/*
 * Works out the type and quality of dropped gear from its name alone. Both parse methods turn the
 * name into lower case before TypeAtEnd compares it with its lower-case endings.
 */
#include "settings/schema/Level.h"

#include "engine/base/Letters.h"
#include "settings/schema/GearType.h"

/// Names like "EpicRing" and "rare_socks" begin with the quality and end with the type.
static GearType TypeAtEnd(const std::string& name) {
    const std::pair<const char*, GearType> endings[] = {{"hat", GearType::Hat},     {"medallion", GearType::Medallion},
                                                        {"ring", GearType::Ring},   {"pant", GearType::Pants},
                                                        {"pants", GearType::Pants}, {"sock", GearType::Socks},
                                                        {"socks", GearType::Socks}};
    for (auto& [ending, type] : endings)
        if (name.ends_with(ending)) return type;
    // A name with no known ending counts as a hat.
    return GearType::Hat;
}

// "EpicRing" becomes "epicring", which starts with "epic" and ends with "ring": an epic ring. A
// plain "socks" has no quality in front and is Common.
LevelSectionDrop::Gear LevelSectionDrop::ParseGear() const {
    auto lower = LowerCase(name);
    for (auto& quality : EnumeratorsOf(GearQuality()))
        if (lower.starts_with(LowerCase(quality.name))) return {TypeAtEnd(lower), GearQuality(quality.number)};
    return {TypeAtEnd(lower), GearQuality::Common};
}

GearType LevelSectionDrop::ParseReceipt() const {
    return TypeAtEnd(LowerCase(name));
}
