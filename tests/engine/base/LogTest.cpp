/*
 * Points stderr at a device on which each write fails, and checks that logging a warning still
 * throws nothing.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Log.h"

TEST(Log, ALineThatCantBeWrittenStopsNothing) {
    int before = dup(STDERR_FILENO), full = open("/dev/full", O_WRONLY | O_CLOEXEC);
    dup2(full, STDERR_FILENO);
    EXPECT_NO_THROW(Log::Warning("nobody can read this"));
    dup2(before, STDERR_FILENO);
    close(before);
    close(full);
}
