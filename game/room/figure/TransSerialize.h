#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// One figure of a room that the device itself keeps.
struct LocalSaveInfo {
  int figureTableId = 0;
  int action1 = 0, action2 = 0;
  std::vector<std::uint8_t> detailArray;  // its pose
};

// Such a room as text: a binary object stream in Base64.
namespace TransSerialize {
std::string ObjectToStringSerialize(const std::vector<LocalSaveInfo>& figures);
std::string ObjectToByteArraySerialize(const std::vector<LocalSaveInfo>& figures);  // without Base64

// False for what is damaged; then the list is untouched. An empty text gives no figures.
bool Deserialize(std::string_view text, std::vector<LocalSaveInfo>& figures);
bool DeserializeBytes(std::string_view bytes, std::vector<LocalSaveInfo>& figures);
}  // namespace TransSerialize
