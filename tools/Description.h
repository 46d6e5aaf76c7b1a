#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

// A description and those that it is "like", one or a list of them: what it doesn't say itself, the first of them says.
// Records are joined member by member, and components add up. A list called "gear+" is added to the list "gear" below
// it; "components=" takes nothing over.
class Description {
 public:
  bool Read(const std::filesystem::path& file, std::string& error);
  bool AddAbove(const std::string& text, std::string& error);  // what is said there holds
  bool AddBelow(const std::string& text, std::string& error);  // the same where no description says otherwise

  Json operator[](std::string_view name) const { return whole_.root()[name]; }
  Json Own(std::string_view name) const { return texts_.front().root()[name]; }  // as the highest description says it
  std::filesystem::path Beside(std::string_view name) const;                     // of the file that says so

 private:
  bool AddFile(const std::filesystem::path& file, std::string& error);
  bool Join(std::string& error);

  std::vector<JsonText> texts_;  // the highest first
  std::vector<std::filesystem::path> folders_;
  JsonText whole_;
};
