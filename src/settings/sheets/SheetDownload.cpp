/*
 * Downloads a spreadsheet as text and wraps it in one of two ISheetSource classes. Whether the url
 * starts with "http" decides both the address to request and the format to parse, so the two
 * choices must stay in step.
 */
#include "settings/sheets/SheetDownload.h"

#include <fmt/format.h>

#include "core/device/Net.h"
#include "engine/base/Log.h"
#include "settings/balance/DataReader.h"

static std::string WithoutBlanks(std::string address) {
    // The loop ends because the replacement contains no blank: "a b c" becomes "a%20b c", then
    // "a%20b%20c".
    for (std::size_t blank; (blank = address.find(' ')) != address.npos;) address.replace(blank, 1, "%20");
    return address;
}

static std::shared_ptr<ISheetSource> ReadExport(const std::string& text, bool isDirect) {
    if (isDirect) return std::make_shared<JsonSheetData>(DataReader::Deserialize<JsonSheetData>(text, "sheets"));
    try {
        return std::make_shared<GoogleSheetData>(DataReader::Deserialize<GoogleSheetData>(text, "sheets"));
    } catch (...) {
        Log::Error(text);  // the script may have sent an error message instead of sheets
        // Rethrown so that the caller gets the parsing error instead of an empty source.
        throw;
    }
}

Task<std::shared_ptr<ISheetSource>> DownloadConfigFromGoogleSheet(GoogleSheetImportConfig script, std::string url,
                                                                  std::function<void(float)> progress) {
    bool isDirect = url.starts_with("http");
    auto address = isDirect ? WithoutBlanks(url)
                            : fmt::format("{}?action=GetSpreadsheet&password={}&key={}", script.scriptUrl,
                                          script.scriptPassword, url);
    Net::DownloadProgress tell;
    // The wrapper drops the first argument and passes on the part. Without a callback, tell stays
    // empty.
    if (progress) tell = [progress](std::uint64_t, float part) { progress(part); };
    auto text = co_await Net::DownloadAsync(address, tell);
    co_return ReadExport(text, isDirect);
}
