/*
 * Turns a request to block touches into two settings of the current input module: the list of
 * allowed markers and the safe flag. The returned handle holds no data, so disposing it clears
 * whatever list is set by then.
 */
#include "ui/widgets/input/BlockInputService.h"

#include "ui/widgets/input/CustomStandaloneInputModule.h"

namespace {
struct InputBlock : IDisposable {
    void Dispose() override { BlockInputService::UnblockInput(true); }
};
}  // namespace

Handle BlockInputService::BlockInput(bool safe, std::vector<Ref<UIMarker>> allowedMarkers) {
    // Adds an empty entry, since an empty list would allow everything.
    if (allowedMarkers.empty()) allowedMarkers.emplace_back();
    // Set before the list, because SetRecieverList reads this flag when it decides whether the
    // selected object keeps the focus.
    SetSafeBlock(safe);
    CustomStandaloneInputModule::Current().SetRecieverList(std::move(allowedMarkers));
    return std::make_shared<InputBlock>();
}

void BlockInputService::UnblockInput(bool full) {
    CustomStandaloneInputModule::Current().SetRecieverList({});
    if (full) SetSafeBlock(true);
}

void BlockInputService::SetSafeBlock(bool safe) {
    CustomStandaloneInputModule::Current().SafeBlockInput = safe;
}
