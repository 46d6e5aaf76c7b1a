#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The device's store of small values under text keys. A missing key reads as the default; a write is seen by the next
// read at once, and what one frame writes reaches the disk whole or not at all. Each run starts with what its data
// folder holds; without a folder, with nothing.
namespace Preferences {
bool Has(std::string_view key);
std::int32_t GetInt(std::string_view key, std::int32_t otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});
void SetInt(std::string_view key, std::int32_t value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
void Erase(std::string_view key);
void EraseAll();
void Flush();  // hurries the writer, and returns at once
bool Wait();   // until all that was written is on disk, for what must never be lost: a purchase's receipt

bool Kept();        // false where nothing will outlast the run: another one has the folder, or it can't be written
bool WasDamaged();  // what could be read of it is there
}  // namespace Preferences
