#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class Preferences;

namespace date {
class time_zone;
}

/// The phone or computer on which the game runs, and its settings.
class Device {
public:
    Device(Preferences& preferences, bool hasWindow);

    std::string language;    ///< language code, such as "en"
    int firstDayOfWeek = 0;  ///< first day of the week in the player's country; Sunday is 0

    bool wantsToQuit = false;  ///< set by the game to end itself, as if the player had closed its window

    /// The graphics quality, 0 to 3, and the number of frames a second.
    int quality = 3, frameRate = 60;
    static std::string_view QualityName(int quality);
    std::string GraphicsName() const;
    /// The graphics memory in megabytes. Desktops don't report it, so this assumes enough for the best quality.
    int GraphicsMemory() const { return 2048; }

    /// ToLocal() and ToUtc() convert times in milliseconds since 1970. In spring, the hour that clocks skip becomes the
    /// moment of the change. In autumn, the hour that occurs twice means the first time.
    std::int64_t ToLocal(std::int64_t utc) const;
    std::int64_t ToUtc(std::int64_t local) const;
    /// Sets the time zone by its name, such as "Europe/Berlin".
    void SetTimeZone(const std::string& name);

    /// Preferences key of a random id, which is created at the first start on this device.
    static constexpr const char* idKey = "device.id";
    std::string Id();
    /// Whether the device is connected to a network. Only a request can tell whether servers can be reached.
    bool HasNetwork() const;

    void CopyToClipboard(const std::string& text);
    const std::string& Clipboard() const { return copied; }  ///< the last text that the game has copied
    /// Opens a web address in the player's browser.
    void OpenAddress(const std::string& address);

private:
    Preferences& preferences;
    bool hasWindow;
    const date::time_zone* zone;
    std::string copied;
};
