#include "meta/shop/store/TestStoreSheet.h"

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"

TestStoreSheet& TestStoreSheet::Show(const std::string& product, const std::string& price, const std::string& purse,
                                     bool isAffordable) {
    auto& object = LoadAsset<Template>("TestStoreSheet")->Copy();
    Engine::Scenes().Keep(object);
    Engine::Ui().pointer.cover = &object;
    auto& sheet = *object.Find<TestStoreSheet>();
    sheet.product->SetValue(product);
    sheet.price->SetValue(price);
    sheet.purse->SetTerm("teststore.purse", {purse});
    if (!isAffordable) sheet.purse->colour = sheet.shortColour;
    return sheet;
}

/// Handles the key here, not in OnFrame(): the screen below may check the same key in its OnFrame(), and must ignore it
/// while this dialog covers the screen.
void TestStoreSheet::OnLateFrame() {
    if (Engine::Input().WasChosen("Cancel")) HandleCancel();
}

void TestStoreSheet::Close(bool buys) {
    Owner().Destroy();
    OnClosed.Raise(buys);
}
