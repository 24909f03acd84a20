#include "ui/screens/MainSceneController.h"

#include "core/EventService.h"
#include "core/Runtime.h"

void MainSceneController::OnStart() {
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
}
