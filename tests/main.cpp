#include <gtest/gtest.h>

#include <cstdio>
#include <cstring>
#include <map>
#include <string>

/// Prints one test filter per line. Each is for a separate process: one for each test file, and one for each
/// test that plays the whole game.
static void PrintParts() {
    std::map<std::string, std::string> filters;
    auto& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s)
        for (int t = 0; t < all.GetTestSuite(s)->total_test_count(); ++t) {
            auto& test = *all.GetTestSuite(s)->GetTestInfo(t);
            std::string name = std::string(test.test_suite_name()) + "." + test.name(), file = test.file();
            if (file.find("/game/") != std::string::npos) file += name;
            filters[file] += name + ":";
        }
    for (auto& [file, filter] : filters) std::puts(filter.c_str());
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    if (argc > 1 && !std::strcmp(argv[1], "--parts")) return PrintParts(), 0;
    return RUN_ALL_TESTS();
}
