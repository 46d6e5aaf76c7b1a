/*
 * Shows the match team in a slot and sums up how many skill and supporter places the player's own
 * team had filled. While counting, Renewal remembers the member with the fewest filled places, and
 * the button for getting stronger hands that member's id to HowToBeStrongPopup through UIValue.
 */
#include <algorithm>

#include "game/data/CharData.h"
#include "game/data/TeamData.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

// Who won, back in the lobby, and what the player's own team went without.
class UIArenaLosePopup : public FComponent {
  CLASS(UIArenaLosePopup, FComponent)
 public:
  Part<UIArenaBattleListSlot> kArenaBattleListSlot;
  Part<TextLabel> kLackLabel;
  Part<PushButton> kCloseBtn;

  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClick_StrongerBtn();

  void Renewal(bool bChildren) override;

 private:
  std::int64_t _weakest = 0;  // whom most places are empty of
};
DESCRIBE(UIArenaLosePopup, kArenaBattleListSlot, kLackLabel, kCloseBtn)
OPERATIONS(UIArenaLosePopup, OnClick_CloseBtn, OnClick_StrongerBtn)
REGISTER_CLASS(UIArenaLosePopup)

void UIArenaLosePopup::Renewal(bool bChildren) {
  constexpr int kFoughtWith = 7918;
  constexpr int kSkills = 3, kSupporters = 3;  // of each; a fourth skill stays outside
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  kArenaBattleListSlot->UpdateSlot(false, std::make_shared<TeamData>(info.MatchTeam()), true);

  // The start value is one above the highest sum, 3 + 3 + 1 = 7, so even a fully equipped member
  // with 6 becomes a candidate.
  int members = 0, skills = 0, supporters = 0, fewest = kSkills + kSupporters + 1;
  for (const std::int64_t uid : info.TeamcharList()) {
    const auto member = uid ? info.GetCharData(uid) : nullptr;
    if (!member) continue;
    // Counts the ids above 0 among the first places. The container must hold at least that many,
    // since the end of the range isn't checked.
    const auto filled = [](const auto& places, int count) {
      return static_cast<int>(std::count_if(places.begin(), places.begin() + count, [](auto id) { return id > 0; }));
    };
    const int own = filled(member->EquipSkill, kSkills), helpers = filled(member->EquipCard, kSupporters);
    ++members;
    skills += own;
    supporters += helpers;
    // On a tie the earlier member stays: of the sums 4, 2, 2 the second is kept.
    if (own + helpers >= fewest) continue;
    fewest = own + helpers;
    _weakest = uid;
  }
  FLocalizeString::SetLabel(kLackLabel, kFoughtWith, {skills, members * kSkills, supporters, members * kSupporters});
}

void UIArenaLosePopup::OnClick_StrongerBtn() {
  if (bClose()) return;
  // Set before the popup opens, so that the id is there from its start.
  UIValue::Instance().SetValue(UIValue::EParamType::HowToBeStrongCUID, _weakest);
  OnClickClose();
  OpenScreen("HowToBeStrongPopup");
}
