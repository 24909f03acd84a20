#pragma once

#include <functional>
#include <memory>
#include <string>

#include "settings/schema/GameSettings.h"
#include "settings/sheets/SheetSource.h"

/// Downloads a spreadsheet. `url` is the address of its JSON form, or its key for the export script.
Task<std::shared_ptr<ISheetSource>> DownloadConfigFromGoogleSheet(GoogleSheetImportConfig script, std::string url,
                                                                  std::function<void(float part)> progress = {});
