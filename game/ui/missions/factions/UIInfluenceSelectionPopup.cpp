/*
 * Lets the player join one of the factions of the running contest. Both the two side buttons and
 * the slots of the list end in Send_ReqInfluenceChoice, which asks for confirmation before
 * anything is sent. The reply to the choice triggers a request for the contest's data, and only
 * the reply to that one swaps this popup for the main one. InitComponent loads the factions that
 * the list and the buttons refer to by index.
 */
#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/factions/Factions.h"

using Faction = GameTable::InfluenceInfo::Param;

// A faction that can be joined.
class UIInfluenceSelectListSlot : public FSlot {
  CLASS(UIInfluenceSelectListSlot, FSlot)
 public:
  Part<TextureView> kIconTex;
  Part<TextLabel> kNameLabel, kDescLabel;

  void UpdateSlot(const Faction* faction);
  void SetUI(bool shown);
  void OnClick_Slot();

 private:
  // The table row shown here, null for an empty slot, whose click then does nothing.
  const Faction* param = nullptr;
};
DESCRIBE(UIInfluenceSelectListSlot, kIconTex, kNameLabel, kDescLabel)
OPERATIONS(UIInfluenceSelectListSlot, OnClick_Slot)
REGISTER_CLASS(UIInfluenceSelectListSlot)

// The factions of a contest. Whoever has chosen one goes on to the contest.
class UIInfluenceSelectionPopup : public FactionPopup {
  CLASS(UIInfluenceSelectionPopup, FactionPopup)
 public:
  Part<FList> kInfluenceSelectList;
  Part<SceneObject> kParticle;
  Part<TextureView> kBGTexture;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  // Left and right are simply the first and second row of InfInfoTables, so the order of the table
  // decides which faction each button means.
  void OnClieck_LeftInfluence() { Choose(0); }
  void OnClieck_RightInfluence() { Choose(1); }
  void OnClick_CloseBtn() { OnClickClose(); }
  void Send_ReqInfluenceChoice(const Faction& faction);
  void OnNetInfluenceChoice(int result, const PktMsgType* reply);
  void OnNetInfluenceInfo(int result, const PktMsgType* reply);

 private:
  void Choose(std::size_t faction);
  void PlayParticle() { PlayEffect(*kParticle); }
  bool IsContestOn();  // if not, the player is told so, and leaves
  int FactionCount() { return static_cast<int>(InfInfoTables.size()); }
  void FillFaction(int index, UIInfluenceSelectListSlot& slot) {
    slot.UpdateSlot(InfInfoTables[static_cast<std::size_t>(index)]);
  }

  std::vector<const Faction*> InfInfoTables;
};
DESCRIBE(UIInfluenceSelectionPopup, kInfluenceSelectList, kParticle, kBGTexture)
OPERATIONS(UIInfluenceSelectionPopup, OnClieck_LeftInfluence, OnClieck_RightInfluence, OnClick_CloseBtn)
REGISTER_CLASS(UIInfluenceSelectionPopup)

void UIInfluenceSelectionPopup::OnCreated() {
  Base::OnCreated();
  // Both methods read InfInfoTables, which has to be filled before the list is updated.
  kInfluenceSelectList->Shows(this, &UIInfluenceSelectionPopup::FactionCount, &UIInfluenceSelectionPopup::FillFaction);
}

bool UIInfluenceSelectionPopup::IsContestOn() {
  if (GameSupport::GetCurrentInfluenceMissionSet(false)) return true;
  // The popup closes when the player confirms the message, not before.
  MessagePopup::OK(eTEXTID::TITLE_NOTICE, Refusal::kNotNow, Bound(this, [this] { OnClickClose(); }));
  return false;
}

void UIInfluenceSelectionPopup::InitComponent() {
  // Emptied first, so that without a running contest no faction of an earlier one can be shown or
  // chosen.
  InfInfoTables.clear();
  if (!IsContestOn()) return;
  // IsContestOn has just found a contest through the same call, so the result is used without
  // another check.
  const int contest = GameSupport::GetCurrentInfluenceMissionSet(false)->ID;
  InfInfoTables = Tables::Game().FindAllInfluenceInfo([=](const Faction& row) { return row.GroupID == contest; });
  // The background comes from the first faction, whichever one is chosen later.
  if (!InfInfoTables.empty()) kBGTexture->texture = Factions::Picture(*InfInfoTables.front());
}

void UIInfluenceSelectionPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  kInfluenceSelectList->UpdateList(true);
}

void UIInfluenceSelectionPopup::Choose(std::size_t faction) {
  if (bClose()) return;
  PlayParticle();
  // The contest is checked again, because it may have ended while the popup was open. The index
  // check covers a contest with fewer factions than buttons.
  if (IsContestOn() && faction < InfInfoTables.size()) Send_ReqInfluenceChoice(*InfInfoTables[faction]);
}

void UIInfluenceSelectionPopup::Send_ReqInfluenceChoice(const Faction& faction) {
  constexpr int kForGood = 3234;
  // The number is copied out, so the confirmation does not depend on the row's reference once this
  // method has returned.
  const auto number = static_cast<std::uint32_t>(faction.No);
  // The question names the faction, and the request goes out only from the confirming callback.
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, Text(kForGood, {Text(faction.Name)}), Bound(this, [this, number] {
                           GameInfo::Instance().Send_ReqInfluenceChoice(
                               number, Bound(this, &UIInfluenceSelectionPopup::OnNetInfluenceChoice));
                         }));
}

void UIInfluenceSelectionPopup::OnNetInfluenceChoice(int, const PktMsgType*) {
  // The main popup reads the faction and the standings from GameInfo, so they are fetched anew
  // before it opens.
  GameInfo::Instance().Send_ReqGetInfluenceInfo(Bound(this, &UIInfluenceSelectionPopup::OnNetInfluenceInfo));
}

void UIInfluenceSelectionPopup::OnNetInfluenceInfo(int, const PktMsgType*) {
  // The selection is hidden before the main popup opens, so the two do not lie on top of each
  // other.
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->HideUI("InfluenceSelectionPopup", true);
  OpenScreen("InfluenceMainPopup");
}

// ---- One faction

void UIInfluenceSelectListSlot::SetUI(bool shown) {
  kIconTex.Show(shown);
  kNameLabel.Show(shown);
  kDescLabel.Show(shown);
}

void UIInfluenceSelectListSlot::UpdateSlot(const Faction* faction) {
  param = faction;
  // A null faction hides the icon and both labels, and the method stops there.
  SetUI(faction);
  if (!faction) return;
  FLocalizeString::SetLabel(kNameLabel, faction->Name);
  FLocalizeString::SetLabel(kDescLabel, faction->Desc);
  kIconTex->texture = Factions::Picture(*faction);
}

void UIInfluenceSelectListSlot::OnClick_Slot() {
  // The slot holds no link to its popup and looks it up by name. If the popup is not shown, the
  // click is ignored.
  auto* popup = ShownScreen<UIInfluenceSelectionPopup>("InfluenceSelectionPopup");
  if (param && popup) popup->Send_ReqInfluenceChoice(*param);
}
