/*
 * Checks that a MemoryCheck logs the change over its lifetime and the total in whole megabytes,
 * and that the real count follows an allocation.
 */
#include "shell/memory_check.h"

#include "core/base/log.h"

#include <gtest/gtest.h>

#include <memory>
#include <tuple>

TEST(MemoryCheck, LogsWholeMegabytesCutTowardZero)
{
    static std::string messages;
    static std::int64_t total;
    const auto before = std::pair(LogMessage, MemoryCheck::TotalMemory);
    LogMessage = [](std::string_view message) { messages.append(message) += '\n'; };
    MemoryCheck::TotalMemory = [] { return total; };
    total = 9'000'000;
    {
        // Of 1,048,576 bytes each, the change of -3,000,000 bytes is -2.86 MB, logged as -2, and
        // the total is 5.72 MB, logged as 5.
        const MemoryCheck check("Maps");
        total = 6'000'000;
    }
    std::tie(LogMessage, MemoryCheck::TotalMemory) = before;
    EXPECT_EQ(messages, "Maps memory diff: -2 MB\nMaps total memory: 5 MB\n");
}

TEST(MemoryCheck, CountsWhatTheProgramHolds)
{
    const auto before = MemoryCheck::AllocatedBytes();
    const auto large = std::make_unique<char[]>(8 << 20);
    EXPECT_GE(MemoryCheck::AllocatedBytes() - before, 8 << 20);
}
