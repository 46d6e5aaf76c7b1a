/*
 * Feeds each entry of the CORPUS directory to the fuzz target as raw bytes; a crash or abort there
 * ends the run, and an empty directory fails the count.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

// What the fuzzer once found worth keeping.
TEST(Wire, BrokenMessagesDoNoHarm) {
  int count = 0;
  for (auto& entry : std::filesystem::directory_iterator(CORPUS)) {
    std::ifstream file(entry.path(), std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(file), {}};
    LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    ++count;
  }
  EXPECT_GT(count, 0);
}
