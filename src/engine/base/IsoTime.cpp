#include "engine/base/IsoTime.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <ctime>

#include "engine/base/Error.h"

std::string WriteIsoTime(std::int64_t milliseconds) {
    return fmt::format("{:%Y-%m-%dT%H:%M:%S}Z", fmt::gmtime(std::time_t(milliseconds / 1000)));
}

std::int64_t ReadIsoTime(const std::string& text) {
    std::tm parts{};
    const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts);
    if (!rest) throw Error("this is no date and time");
    std::int64_t time = std::int64_t(timegm(&parts)) * 1000;
    if (*rest == '.')
        for (int worth = 100; *++rest >= '0' && *rest <= '9'; worth /= 10) time += (*rest - '0') * worth;
    if (*rest == '\0') return time;
    rest = strptime(rest, "%z", &parts);
    if (!rest || *rest) throw Error("this is no time zone");
    return time - std::int64_t(parts.tm_gmtoff) * 1000;
}
