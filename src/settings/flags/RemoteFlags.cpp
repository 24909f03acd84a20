#include "settings/flags/RemoteFlags.h"

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/data/Document.h"
#include "engine/system/Http.h"
#include "engine/world/Assets.h"

Task<> RemoteFlags::Fetch() {
    if (source.empty()) co_return;
    std::string text;
    if (source.starts_with("http")) {
        auto answer = co_await Engine::Http().Send({.address = source});
        if (!answer.IsGood()) throw Error(WithoutSecrets(source) + ": " + answer.error);
        text = answer.body;
    } else {
        text = ReadTextFile(source);
    }
    OrderedMap<std::string, std::string> fetched;
    auto document = ParseJson(text, "remote flags");
    for (auto& [key, value] : document.AsMap()) fetched[key] = value.IsText() ? value.AsText() : WriteJson(value);
    values = std::move(fetched);
}

std::optional<std::string> RemoteFlags::Find(const std::string& key) const {
    auto* value = values.Find(key);
    return value ? std::optional(*value) : std::nullopt;
}
