#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class Preferences;

namespace date {
class time_zone;
}

/// The phone or computer that the game runs on, and its settings.
class Device {
public:
    Device(Preferences& preferences, bool hasWindow);

    std::string language;    ///< "en"
    int firstDayOfWeek = 0;  ///< Sunday is 0

    bool wantsToQuit = false;  ///< the game asks to end, as if its window were closed

    /// How well things are drawn, 0 to 3, and how many frames a second are wanted.
    int quality = 3, frameRate = 60;
    static std::string_view QualityName(int quality);
    std::string GraphicsName() const;
    /// In megabytes. Desktops don't report it; they are taken to have enough.
    int GraphicsMemory() const { return 2048; }

    /// Convert between UTC and local time, both in milliseconds since 1970. An hour that clocks skip in spring counts
    /// as its end, one that they repeat in autumn as the first.
    std::int64_t ToLocal(std::int64_t utc) const;
    std::int64_t ToUtc(std::int64_t local) const;
    /// Sets the time zone by its name in the database, "Europe/Berlin".
    void SetTimeZone(const std::string& name);

    /// A random id, made at the first start on this device and kept in the preferences.
    static constexpr const char* idKey = "device.id";
    std::string Id();
    /// Connected to some network; whether it leads anywhere only a request can tell.
    bool HasNetwork() const;

    void CopyToClipboard(const std::string& text);
    const std::string& Clipboard() const { return copied; }  ///< what the game copied last
    /// Opens a web address in the player's browser.
    void OpenAddress(const std::string& address);

private:
    Preferences& preferences;
    bool hasWindow;
    const date::time_zone* zone;
    std::string copied;
};
