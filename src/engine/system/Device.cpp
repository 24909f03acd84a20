/*
 * Asks the system, through SDL, the C library and the date library, for language, week, time zone
 * and network, and passes text and addresses to it. The constructor reads language, first weekday
 * and zone once; later calls use the stored values. Without a window, the language is "en", and
 * the clipboard and browser of the system are left alone.
 */
#include "engine/system/Device.h"

#include <SDL.h>
#include <date/tz.h>
#include <fmt/format.h>
#include <ifaddrs.h>
#include <langinfo.h>
#include <net/if.h>

#include <cstdlib>
#include <random>

#include "engine/base/Log.h"
#include "engine/system/Preferences.h"

using std::chrono::milliseconds;

static std::string DeviceLanguage() {
    // SDL ends the list with an entry whose language is null, so an empty list also leads to "en".
    std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    return locales && locales->language ? locales->language : "en";
}

/// Returns the first day of the week in the player's country; Sunday is 0. The locale gives it as a number that counts
/// from a weekday, and gives that weekday as a date: 30 November 1997 was a Sunday, 1 December 1997 a Monday.
static int DeviceFirstDayOfWeek() {
    locale_t locale = newlocale(LC_TIME_MASK, "", nullptr);
    if (!locale) return 0;
    auto origin = reinterpret_cast<std::intptr_t>(nl_langinfo_l(_NL_TIME_WEEK_1STDAY, locale));
    // The first weekday counts from 1. A 2 counted from Sunday gives 1, Monday; a 7 counted from
    // Monday gives 6 + 1 = 7, which the remainder turns into 0, Sunday.
    int day = *nl_langinfo_l(_NL_TIME_FIRST_WEEKDAY, locale) - 1 + (std::int32_t(origin) == 19971201 ? 1 : 0);
    freelocale(locale);
    return day % 7;
}

static const date::time_zone* DeviceTimeZone() {
    // Both lookups throw if the zone isn't found, for example when TZ holds an unknown name.
    try {
        const char* name = std::getenv("TZ");
        return name && *name ? date::locate_zone(name) : date::current_zone();
    } catch (const std::exception&) {
        return date::locate_zone("UTC");
    }
}

Device::Device(Preferences& preferences, bool hasWindow)
    : language(hasWindow ? DeviceLanguage() : "en"),
      firstDayOfWeek(DeviceFirstDayOfWeek()),
      preferences(preferences),
      hasWindow(hasWindow),
      zone(DeviceTimeZone()) {}

std::string_view Device::QualityName(int quality) {
    constexpr std::string_view names[] = {"Low", "Medium", "High", "Full"};
    return names[std::clamp(quality, 0, 3)];
}

std::string Device::GraphicsName() const {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver ? driver : "none";
}

std::int64_t Device::ToLocal(std::int64_t utc) const {
    return zone->to_local(date::sys_time<milliseconds>(milliseconds(utc))).time_since_epoch().count();
}

std::int64_t Device::ToUtc(std::int64_t local) const {
    date::local_time<milliseconds> time{milliseconds(local)};
    return zone->to_sys(time, date::choose::earliest).time_since_epoch().count();
}

void Device::SetTimeZone(const std::string& name) {
    zone = date::locate_zone(name);
}

std::string Device::Id() {
    if (!preferences.Has(idKey)) {
        std::random_device chance;
        // Four random numbers of 32 bits, each padded to 8 digits, so the id has 32 digits.
        preferences.Set(idKey, fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance()));
    }
    return preferences.Text(idKey);
}

bool Device::HasNetwork() const {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool found = false;
    // Linux also lists interfaces without a network address, as AF_PACKET entries, and `ifa_addr`
    // can be null. Only a running interface with another kind of address counts, and not the
    // loopback, which is there even when offline.
    for (auto* one = all; one && !found; one = one->ifa_next)
        found = one->ifa_addr && one->ifa_addr->sa_family != AF_PACKET && (one->ifa_flags & IFF_RUNNING) &&
                !(one->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(all);
    return found;
}

void Device::CopyToClipboard(const std::string& text) {
    // Kept first, so that Clipboard() returns the text even without a window or if SDL fails.
    copied = text;
    if (hasWindow && SDL_SetClipboardText(text.c_str()) != 0)
        Log::Warning(fmt::format("nothing was copied: {}", SDL_GetError()));
}

void Device::OpenAddress(const std::string& address) {
    Log::Info(fmt::format("Opening {}", address));
    if (hasWindow && SDL_OpenURL(address.c_str()) != 0)
        Log::Warning(fmt::format("{} can't be opened: {}", address, SDL_GetError()));
}
