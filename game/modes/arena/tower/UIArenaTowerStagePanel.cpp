/*
 * Serves the screen of a single tower floor and the rows from which a friend's heroine is picked.
 * The panel's list reads _enemyInfoList through two callbacks, and a good reply to the start of
 * the game sends the player into the floor's scene. The friend's row keeps no data of its own:
 * UpdateSlot gets the team and both selections anew each time and passes them on to the heroine
 * slots.
 */
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGameStageInfoSlot.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

// A floor of the arena's tower, before it is fought.
class UIArenaTowerStagePanel : public FComponent {
  CLASS(UIArenaTowerStagePanel, FComponent)
 public:
  Part<UIArenaBattleListSlot> kUserSlot;
  Part<TextLabel> kRewardTitle;
  Part<UIItemListSlot> kFirstRewardSlot;
  Part<TextLabel> kStageInfoTitle;
  Part<UIGoodsUnit> DirectiveGoodsUnit;
  Part<FList> kStageInfoList;

  void OnCreated() override;
  void OnClick_Start() {}  // no server lets it begin
  void OnNetGameStart(int result, const PktMsgType* reply);

 private:
  int EnemyCount() { return static_cast<int>(_enemyInfoList.size()); }
  // The list may ask only for places below EnemyCount, since the index isn't tested here.
  void UpdateListSlot(int index, UIGameStageInfoSlot& slot) {
    slot.UpdateSlot(_enemyInfoList[static_cast<std::size_t>(index)]);
  }

  std::vector<const GameClientTable::HelpEnemyInfo::Param*> _enemyInfoList;
  // Must name the same floor as ArenaTowerParam: the scene is taken from the row, but the number
  // that goes with it from here.
  int StageIndex = 0;  // the floor
  const GameTable::ArenaTower::Param* ArenaTowerParam = nullptr;
};
DESCRIBE(UIArenaTowerStagePanel, kUserSlot, kRewardTitle, kFirstRewardSlot, kStageInfoTitle, DirectiveGoodsUnit,
         kStageInfoList)
OPERATIONS(UIArenaTowerStagePanel, OnClick_Start)
REGISTER_CLASS(UIArenaTowerStagePanel)

void UIArenaTowerStagePanel::OnCreated() {
  Base::OnCreated();
  // Bound once, at creation. The list calls back for the count and the rows, so later changes to
  // _enemyInfoList need no new binding.
  kStageInfoList->Shows(this, &UIArenaTowerStagePanel::EnemyCount, &UIArenaTowerStagePanel::UpdateListSlot);
}

void UIArenaTowerStagePanel::OnNetGameStart(int result, const PktMsgType*) {
  // An error, or a reply that comes while no floor is set, leaves the player on this screen. The
  // content of the reply isn't used.
  if (result != 0 || !ArenaTowerParam) return;
  // The floor's number and the mark of a tower stage are stored before the scene changes, so that
  // they are already there when the new scene starts.
  GameInfo::Instance().SelecteStageTableId = StageIndex;
  GameInfo::Instance().IsTowerStage = true;
  EnterScene(UILoadingPopup::eLoading::Stage, ArenaTowerParam->Scene, StageIndex);
}

// The team of a friend who lends a heroine.
class UIArenaTowerSelectFriendCharSlot : public FSlot {
  CLASS(UIArenaTowerSelectFriendCharSlot, FSlot)
 public:
  Part<TextureView> TexUserMark;
  Part<TextLabel> LbRank, LbName, LbId;
  std::vector<Part<UIUserCharListSlot>> ListCharSlot;

  void UpdateSlot(int index, const TeamData& teamData, int selectedFriendCharIndex, int selectCharIndex);
};
DESCRIBE(UIArenaTowerSelectFriendCharSlot, TexUserMark, LbRank, LbName, LbId, ListCharSlot)
REGISTER_CLASS(UIArenaTowerSelectFriendCharSlot)

// Heroines are numbered through all friends.
void UIArenaTowerSelectFriendCharSlot::UpdateSlot(int index, const TeamData& teamData, int selectedFriendCharIndex,
                                                  int selectCharIndex) {
  // Also the limit for each friend: a fourth heroine of friend 0 would get number 3, which is the
  // first of friend 1.
  constexpr int kOfEach = 3;
  TexUserMark->texture = GameSupport::GetUserMarkIconTexture(teamData.UserMark);
  FLocalizeString::SetLabel(LbRank, +eTEXTID::RANK_TXT_NOW_LV, {teamData.UserLv});
  FLocalizeString::SetLabel(LbName, teamData.UserNickName);
  FLocalizeString::SetLabel(LbId, "{0}", {teamData.UUID});
  for (std::size_t i = 0; i < ListCharSlot.size(); ++i) {
    UIUserCharListSlot& slot = *ListCharSlot[i];
    // Empties the slot first, because the row may have shown another friend. Places for which the
    // friend has no heroine stay like this.
    slot.UpdateArenaTeamSlot(static_cast<int>(i), nullptr, false, false);
    if (i >= teamData.charlist.size() || !teamData.charlist[i]) continue;
    // The second heroine of friend 2 gets 2 * 3 + 1 = 7. Comparing with this number marks a
    // heroine in one friend's row only.
    const int number = index * kOfEach + static_cast<int>(i);
    slot.ParentGO = &object();
    slot.UpdateArenaTowerFriendCharSlot(number, teamData.charlist[i]->CharData, number == selectedFriendCharIndex,
                                        selectCharIndex);
  }
}
