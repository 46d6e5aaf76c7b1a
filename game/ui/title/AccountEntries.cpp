/*
 * Checks what the player typed and returns the first complaint as text, or an empty string when
 * there is none.
 */
#include "game/ui/title/AccountEntries.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"

std::string AccountEntry::WrongLength() const {
  constexpr int kSoManyCharacters = 3091;
  const std::size_t count = UnitCount(text);
  if (count >= least && count <= most) return {};
  // With the default limits this reads "6~14"; equal limits give a single number.
  const std::string allowed =
      least == most ? std::to_string(least) : std::to_string(least) + "~" + std::to_string(most);
  return Text(kSoManyCharacters, {std::string(name), allowed});
}

bool AccountEntry::HasForbidden() const {
  return GameSupport::CheckSpecialText(text);
}

std::string FaultOf(const std::vector<AccountEntry>& entries) {
  constexpr int kEnterSomething = 3093, kNoSpecialCharacters = 3094;
  // All entries are searched for blanks first, so an empty second entry is reported before a first
  // one that is too short.
  if (std::ranges::any_of(entries, [](const AccountEntry& entry) { return entry.text.empty(); }))
    return Text(kEnterSomething);
  for (const AccountEntry& entry : entries)
    if (std::string fault = entry.WrongLength(); !fault.empty()) return fault;
  return std::ranges::any_of(entries, &AccountEntry::HasForbidden) ? Text(kNoSpecialCharacters) : std::string();
}
