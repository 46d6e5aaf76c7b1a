/*
 * Shows the player's team against an opponent, lets three buffs be switched on and starts the
 * battle. The choices live as flags in GameInfo; Renewal first drops those that can't be paid for,
 * then draws both slots from what is left. A tap on battle starts a chain: each heroine with a
 * skill in her last slot has it removed by a server request, and once none is left the start is
 * requested and the scene entered. A friend fight follows the same chain but skips the ticket
 * check, the buffs and the start request.
 */
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;
using Item = GameTable::Item::Param;

// Both teams before a battle of the arena, and what may be bought for it. Friends fight for nothing: IsFriendPVP says
// so by being set.
class UIArenaBattleConfirmPopup : public FComponent {
  CLASS(UIArenaBattleConfirmPopup, FComponent)
 public:
  Part<UIArenaBattleListSlot> kUserSlot, kEnemySlot;
  Part<PushButton> kATKupBtn;
  Part<AtlasSprite> kATKupSelSpr;
  Part<TextLabel> kATKupCntLabel;
  Part<PushButton> kDEFupBtn;
  Part<AtlasSprite> kDEFupSelSpr;
  Part<TextLabel> kDEFupCntLabel;
  Part<PushButton> kGoldupBtn;
  Part<AtlasSprite> kGoldupSelSpr;
  Part<UIGoodsUnit> kGoodsUnit, kSerachGoods,
      kArenaBattleGoods;  // of the coins' buff, of another opponent, of a battle
  std::vector<Part<SceneObject>> DisableObjsInFriendPVP;

  void OnClick_ATKupBtn() { Toggle(_bUseAtkUpItem, GameInfo::Instance().ArenaATK_Buff_Flag); }
  void OnClick_DEFupBtn() { Toggle(_bUseDefUpItem, GameInfo::Instance().ArenaDEF_Buff_Flag); }
  void OnClick_GoldupBtn() { Toggle(_bUseGold, GameInfo::Instance().ArenaGold_Buff_Flag); }
  void OnClick_ATKupDetailBtn() { ShowItem(_atkItemTableData); }
  void OnClick_DEFupDetailBtn() { ShowItem(_defItemTableData); }
  void OnClick_SearchBtn();
  void OnClick_BattleBtn();
  void OnClick_CharTypeChartBtn() { OpenScreen("CharTypeChartPopup"); }
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_ArenaBattleListSlot() {}
  void OnClickClose() override;

  void Plan(ScreenPlan& plan) const override { plan.NoButton("OnClick_ArenaBattleListSlot"); }
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void UseItemCheck();
  void CheckCoinBuff();
  void Toggle(bool usable, bool& chosen);
  static void ShowItem(const Item* item);
  void OnNet_AckArenaEnemySearch(int result, const PktMsgType* reply);

  static std::shared_ptr<CharData> WithForbiddenSkill();
  bool ArenaTeamSkillCheck() const { return WithForbiddenSkill() != nullptr; }
  void ArenaTeamSkillOut();
  void OnArenaTeamSkillOut(int result, const PktMsgType* reply);
  void OnArenaStart();
  void OnNet_AckArenaGameStart(int result, const PktMsgType* reply);

  bool _bUseAtkUpItem = false, _bUseDefUpItem = false, _bUseGold = false;  // the player has what the buff costs
  // The uids belong to owned stacks and are 0 without one. The table rows below are found whether
  // or not the player owns the item, so the detail buttons work either way.
  std::int64_t _atkItemUID = 0, _defItemUID = 0;
  const Item *_atkItemTableData = nullptr, *_defItemTableData = nullptr;
  // Taken from UIValue by Renewal, so it holds its default until the first Renewal that has an
  // opponent.
  bool mbFriendPVP = false;
};
DESCRIBE(UIArenaBattleConfirmPopup, kUserSlot, kEnemySlot, kATKupBtn, kATKupSelSpr, kATKupCntLabel, kDEFupBtn,
         kDEFupSelSpr, kDEFupCntLabel, kGoldupBtn, kGoldupSelSpr, kGoodsUnit, kSerachGoods, kArenaBattleGoods,
         DisableObjsInFriendPVP)
OPERATIONS(UIArenaBattleConfirmPopup, OnClick_ATKupBtn, OnClick_DEFupBtn, OnClick_GoldupBtn, OnClick_ATKupDetailBtn,
           OnClick_DEFupDetailBtn, OnClick_SearchBtn, OnClick_BattleBtn, OnClick_CharTypeChartBtn, OnClick_BackBtn,
           OnClick_ArenaBattleListSlot)
REGISTER_CLASS(UIArenaBattleConfirmPopup)

// ---- What is shown

static bool IsBuff(const Item& item, eITEMSUBTYPE kind) {
  return item.Type == +eITEMTYPE::MATERIAL && item.SubType == +kind;
}

// Also runs after a new opponent was found. It resets what this popup keeps but not the flags in
// GameInfo, so the buffs chosen before can stay chosen.
void UIArenaBattleConfirmPopup::InitComponent() {
  for (const auto& mark : {kATKupSelSpr, kDEFupSelSpr, kGoldupSelSpr}) mark.Show(false);
  _bUseAtkUpItem = _bUseDefUpItem = _bUseGold = false;
  const auto find = [](eITEMSUBTYPE kind) {
    return Tables::Game().FindItem([kind](const Item& row) { return IsBuff(row, kind); });
  };
  _atkItemTableData = find(eITEMSUBTYPE::MATERIAL_ARENA_ATKBUFF);
  _defItemTableData = find(eITEMSUBTYPE::MATERIAL_ARENA_DEFBUFF);
}

void UIArenaBattleConfirmPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  // Without an opponent there is nothing to draw, and the buff flags aren't checked either.
  if (info.MatchTeam().charlist.empty()) return;
  // Has to come before the marks are shown, because it clears the flags of buffs the player can no
  // longer pay for.
  UseItemCheck();
  kATKupSelSpr.Show(info.ArenaATK_Buff_Flag);
  kDEFupSelSpr.Show(info.ArenaDEF_Buff_Flag);
  kGoldupSelSpr.Show(info.ArenaGold_Buff_Flag);
  // Only the presence of the key counts, not its value.
  mbFriendPVP = UIValue::Instance().ContainsKey(Param::IsFriendPVP);
  for (const auto& part : DisableObjsInFriendPVP) part->SwitchOn(!mbFriendPVP);

  // The own slot takes its team from GameInfo and needs none here; the opponent's slot gets its
  // own copy of the match team.
  kUserSlot->UpdateSlot(mbFriendPVP, nullptr, false);
  kEnemySlot->UpdateSlot(mbFriendPVP, std::make_shared<TeamData>(info.MatchTeam()), true);
  kUserSlot->SetSynastryTeam(false);
  kEnemySlot->SetSynastryTeam(true);
  // Writes over the power label that UpdateSlot has just filled, so it must come after it. In a
  // friend fight both buffs count as off here, even if their flags are still set.
  kUserSlot->SetUserTeamPower(!mbFriendPVP && info.ArenaATK_Buff_Flag, !mbFriendPVP && info.ArenaDEF_Buff_Flag);
}

// The first stack of that item, and whether there is one.
static bool FindBuffItem(eITEMSUBTYPE kind, std::int64_t& uid, const Part<TextLabel>& countLabel) {
  const GameInfo& info = GameInfo::Instance();
  const auto stack = FirstRecord(GameInfo::Instance().ItemList(), [kind](const ItemData& item) {
    return item.TableData && IsBuff(*item.TableData, kind);
  });
  // A uid of 0 stands for no stack.
  uid = stack ? stack->ItemUID : 0;
  // The count is asked for by table id, not read from the stack found. One item is needed: with 3
  // owned the label gets 3 and 1 in green, with none it gets 0 and 1 in red.
  const int count = stack ? info.GetItemIDCount(stack->TableID) : 0;
  const eTEXTID colour = count > 0 ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::RED_TEXT_COLOR;
  FLocalizeString::SetLabel(countLabel, +colour, {Text(Phrase::kOwnedOfNeeded, {count, 1})});
  return count > 0;
}

void UIArenaBattleConfirmPopup::UseItemCheck() {
  _bUseAtkUpItem = FindBuffItem(eITEMSUBTYPE::MATERIAL_ARENA_ATKBUFF, _atkItemUID, kATKupCntLabel);
  _bUseDefUpItem = FindBuffItem(eITEMSUBTYPE::MATERIAL_ARENA_DEFBUFF, _defItemUID, kDEFupCntLabel);
  CheckCoinBuff();
  // The price of a new opponent depends on the player's grade, so without a grade row the unit is
  // left as it was.
  if (const auto* grade = OwnArenaGrade())
    kSerachGoods->InitGoodsUnit(eGOODSTYPE::GOLD, grade->MatchPrice, true, false);
  kArenaBattleGoods->InitGoodsUnit(eGOODSTYPE::BP, Tables::Config().ArenaUseBP, false, false);

  GameInfo& info = GameInfo::Instance();
  // The and-assignment can only clear a choice. A buff whose item has run out is switched off, and
  // it stays off when the item is owned again until the player taps it.
  info.ArenaATK_Buff_Flag &= _bUseAtkUpItem;
  info.ArenaDEF_Buff_Flag &= _bUseDefUpItem;
  info.ArenaGold_Buff_Flag &= _bUseGold;
}

void UIArenaBattleConfirmPopup::CheckCoinBuff() {
  const int price = ArenaCoinBuffPrice();
  _bUseGold = GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::GOLD, price);
  kGoodsUnit->InitGoodsUnit(eGOODSTYPE::GOLD, price, true, false);
  // The green text is only for a price that differs from the configured one and that the player
  // can pay. Otherwise the unit keeps the look InitGoodsUnit gave it.
  if (!_bUseGold || price == Tables::Config().ArenaCoinBuffPrice) return;
  kGoodsUnit->SetText(Text(+eTEXTID::GREEN_TEXT_COLOR, {price}));  // badges make it cheaper
  kGoodsUnit->SetIcon(eGOODSTYPE::GOLD);
}

// ---- Taps

void UIArenaBattleConfirmPopup::Toggle(bool usable, bool& chosen) {
  // A buff that can't be paid for ignores the tap. Otherwise the flag in GameInfo flips and the
  // whole popup is renewed, since the team's power changes with it.
  if (!usable) return;
  chosen = !chosen;
  Renewal(true);
}

void UIArenaBattleConfirmPopup::ShowItem(const Item* item) {
  constexpr std::int64_t kNotOwned = -1;
  if (!item) return;
  // Both values are set before the popup opens. The uid of -1 says that the item is shown from its
  // table row, not from an owned stack.
  UIValue::Instance().SetValue(Param::ItemUID, kNotOwned);
  UIValue::Instance().SetValue(Param::ItemTableID, item->ID);
  OpenScreen("ItemInfoPopup");
}

void UIArenaBattleConfirmPopup::OnClick_SearchBtn() {
  if (!bClose()) SearchArenaOpponent(Bound(this, &UIArenaBattleConfirmPopup::OnNet_AckArenaEnemySearch));
}

void UIArenaBattleConfirmPopup::OnNet_AckArenaEnemySearch(int result, const PktMsgType*) {
  constexpr int kNewOpponent = 2;  // a clip
  if (result != 0 || bClose()) return;
  // The search is priced in gold, so the lobby's goods display has to be renewed as well.
  RenewLobby({"TopPanel", "GoodsPopup"});
  PlayAnimtion(kNewOpponent);
  InitComponent();
  Renewal(true);
}

void UIArenaBattleConfirmPopup::OnClickClose() {
  constexpr int kLeaveOpponent = 3172;
  if (bClose()) return;
  // Leaving an arena opponent needs a confirmation, and the popup closes only on yes. A friend
  // fight closes at once and brings the friend list back.
  if (!mbFriendPVP)
    return MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kLeaveOpponent, eTEXTID::YES, eTEXTID::NO,
                             Bound(this, [this] { Base::OnClickClose(); }));
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (lobby && !lobby->IsActiveUI("FriendPopup")) lobby->ShowUI("FriendPopup", false);
  // Renewal tests only whether this key exists. Left behind, it would make the next arena opponent
  // look like a friend fight.
  UIValue::Instance().RemoveValue(Param::IsFriendPVP);
  Base::OnClickClose();
}

// ---- The start. A fourth skill stays outside, so the server is told one heroine after the other.

void UIArenaBattleConfirmPopup::OnClick_BattleBtn() {
  if (bClose()) return;
  ArenaTeamSkillCheck() ? ArenaTeamSkillOut() : OnArenaStart();
}

std::shared_ptr<CharData> UIArenaBattleConfirmPopup::WithForbiddenSkill() {
  GameInfo& info = GameInfo::Instance();
  // A uid of 0 is an empty place in the team. The first match in team order is returned, so
  // repeated calls work through the team from the front.
  for (std::int64_t uid : info.TeamcharList())
    if (const auto member = uid ? info.GetCharData(uid) : nullptr;
        member && GameSupport::GetCharLastSkillSlotCheck(*member))
      return member;
  return nullptr;
}

void UIArenaBattleConfirmPopup::ArenaTeamSkillOut() {
  const std::shared_ptr<CharData> member = WithForbiddenSkill();
  if (!member) return;
  // A copy, so the heroine's own record isn't changed by the request being prepared.
  auto skills = member->EquipSkill;
  skills.back() = 0;
  GameInfo::Instance().Send_ReqApplySkillInChar(member->CUID, skills,
                                                Bound(this, &UIArenaBattleConfirmPopup::OnArenaTeamSkillOut));
}

void UIArenaBattleConfirmPopup::OnArenaTeamSkillOut(int result, const PktMsgType*) {
  // Starts over at the battle button, which searches the team again. With two such heroines there
  // are two requests, and the third pass starts the battle. This relies on the heroine's record
  // being up to date by now, or she would be found again. A failed reply ends the chain without a
  // battle.
  if (result == 0) OnClick_BattleBtn();
}

void UIArenaBattleConfirmPopup::OnArenaStart() {
  // A friend fight goes straight to the handler with 0 for success, as if the server had agreed.
  if (mbFriendPVP) return OnNet_AckArenaGameStart(0, nullptr);
  if (!GameSupport::IsCheckTicketBP(Tables::Config().ArenaUseBP) || !GameSupport::ArenaTeamCheckFlag()) return;
  GameInfo& info = GameInfo::Instance();
  GameInfo::UidList items;
  // UseItemCheck keeps a flag set only while a stack is owned, and it stores that stack's uid in
  // the same pass, so the two belong together.
  if (info.ArenaATK_Buff_Flag) items.push_back(_atkItemUID);
  if (info.ArenaDEF_Buff_Flag) items.push_back(_defItemUID);
  info.Send_ReqArenaGameStart(items, info.ArenaGold_Buff_Flag,
                              Bound(this, &UIArenaBattleConfirmPopup::OnNet_AckArenaGameStart));
}

void UIArenaBattleConfirmPopup::OnNet_AckArenaGameStart(int result, const PktMsgType*) {
  if (result == 0) EnterScene(UILoadingPopup::eLoading::Arena, "Stage_PVP");
}
