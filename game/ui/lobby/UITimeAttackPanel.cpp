/*
 * Shows the time attack stages by chapter and difficulty, with the player's record and a ranking.
 * InitComponent picks a starting point and goes through OnChapterSelect, which settles the
 * difficulty and sets the tab. The tab's callback, OnDifficultyTabSelect, then has SetStageData
 * look up the stage, record and ranking, and Renewal draws them. Those three pointers are shared
 * by the lists and the tap handlers, and each may be null. A tap on a ranking row travels from the
 * slot up to ClickRankUser, which opens the details at once or after a reply.
 */
#include <algorithm>

#include "game/data/AccountEnums.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/TimeAttackRecord.h"
#include "game/ui/lobby/UIChapterTglBtnSlot.h"

using Stage = GameTable::Stage::Param;
using Param = UIValue::EParamType;

// A player in the ranking of a stage.
class UIRankingListSlot : public FSlot {
  CLASS(UIRankingListSlot, FSlot)
 public:
  Part<AtlasSprite> kIcon_1Spr, kIcon_2Spr;  // of the first, and of all others
  Part<TextLabel> kRankLabel, kNameLabel, kLevelLabel, kTimeCountLabel;
  Part<TextureView> kUserIconTex;
  Part<UIUserCharListSlot> kUserCharListSlot;

  void UpdateSlot(int index, const TimeAttackRankUserData& user);
  void OnClick_Slot();

 private:
  // Position in the ranking list, counted from 0. It goes back to the panel on a tap and is not
  // the player's rank.
  int _index = 0;
};
DESCRIBE(UIRankingListSlot, kIcon_1Spr, kIcon_2Spr, kRankLabel, kNameLabel, kLevelLabel, kTimeCountLabel, kUserIconTex,
         kUserCharListSlot)
OPERATIONS(UIRankingListSlot, OnClick_Slot)
REGISTER_CLASS(UIRankingListSlot)

void UIRankingListSlot::UpdateSlot(int index, const TimeAttackRankUserData& user) {
  _index = index;
  kIcon_1Spr.Show(user.Rank == 1);
  kIcon_2Spr.Show(user.Rank != 1);
  FLocalizeString::SetLabel(kRankLabel, Phrase::kPlace, {FLocalizeString::Filled("{0:N0}", {user.Rank})});
  FLocalizeString::SetLabel(kNameLabel, user.UserNickName);
  FLocalizeString::SetLabel(kLevelLabel, std::to_string(user.UserRank));
  const GameTable::UserMark::Param* mark = Tables::Game().FindUserMark(user.UserMark);
  // An unknown mark clears the texture, so a reused slot does not keep the icon of another player.
  kUserIconTex->texture = mark ? LoadIcon("User/" + mark->Icon + ".png") : nullptr;
  kUserCharListSlot->UpdateSlot(user.CharData);
  FLocalizeString::SetLabel(kTimeCountLabel, GameSupport::GetTimeHighestScore(user.HighestScore));
}

// The stages against the clock: the player's own record and the ranking of all.
class UITimeAttackPanel : public FComponent, public ChapterOwner {
  CLASS(UITimeAttackPanel, FComponent)
 public:
  Part<TextLabel> kChapterNumber, kStoryNameLabel;
  Part<FTab> kDifficultyTab;
  Part<SceneObject> koff, kon;  // without a record, and with one
  Part<UIUserCharListSlot> kUserCharListSlot;
  Part<TextLabel> kHighestScoreLabel, kDateRemainLabel;
  Part<PushButton> kEnterBtn;
  Part<TextLabel> kTimeAttackRemainTimeDescLb;
  Part<FList> _ChapterListInstance, _RankingListInstance;

  void OnClick_EnterBtn();
  void ClickRankUser(int index);
  void OnChapterSelect(int selectChapter) override;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);
  void SetStageData();
  void OnNetTimeAtkRankerDetail(int result, const PktMsgType* reply);
  int _GetChapterElementCount();
  int _GetRankingElementCount() {
    // Zero without ranking data, which is what lets _UpdateRankingListSlot use the pointer without
    // a check of its own.
    return _timeattackrankdata ? static_cast<int>(_timeattackrankdata->RankUserList.size()) : 0;
  }
  void _UpdateChapterListSlot(int index, UIChapterTglBtnSlot& slot);
  void _UpdateRankingListSlot(int index, UIRankingListSlot& slot) {
    slot.UpdateSlot(index, *_timeattackrankdata->RankUserList[index]);
  }

  int _chapter = 1, _difficulty = 1;
  // Null when the chapter has no stage at the chosen difficulty. The entry button then does
  // nothing and the name stays blank.
  const Stage* _stagetabledata = nullptr;
  std::shared_ptr<TimeAttackClearData> _timeattackcleardata;
  std::shared_ptr<TimeAttackRankData> _timeattackrankdata;
};
DESCRIBE(UITimeAttackPanel, kChapterNumber, kStoryNameLabel, kDifficultyTab, koff, kon, kUserCharListSlot,
         kHighestScoreLabel, kDateRemainLabel, kEnterBtn, kTimeAttackRemainTimeDescLb, _ChapterListInstance,
         _RankingListInstance)
OPERATIONS(UITimeAttackPanel, OnClick_EnterBtn)
REGISTER_CLASS(UITimeAttackPanel)

void UIRankingListSlot::OnClick_Slot() {
  // Defined down here because it needs the full UITimeAttackPanel class. A slot whose parent is no
  // such panel ignores the tap.
  if (auto* panel = ParentGO ? ParentGO->Own<UITimeAttackPanel>() : nullptr) panel->ClickRankUser(_index);
}

void UITimeAttackPanel::OnCreated() {
  Base::OnCreated();
  // Set before InitComponent chooses a chapter, because the stage data is loaded through this
  // callback.
  kDifficultyTab->EventCallBack = Bound(this, &UITimeAttackPanel::OnDifficultyTabSelect);
  _ChapterListInstance->Shows(this, &UITimeAttackPanel::_GetChapterElementCount,
                              &UITimeAttackPanel::_UpdateChapterListSlot);
  _RankingListInstance->Shows(this, &UITimeAttackPanel::_GetRankingElementCount,
                              &UITimeAttackPanel::_UpdateRankingListSlot);
  _ChapterListInstance->InitBottomFixing();
  _RankingListInstance->InitBottomFixing();
}

// It opens at the stage whose details were seen last.
void UITimeAttackPanel::InitComponent() {
  const Stage* last = Tables::Game().FindStage(UIValue::Instance().GetValueOr(Param::StageID, -1));
  // StageID is shared with other screens: a story stage writes it too when tapped. A stage of
  // another type says nothing about a place here, so the panel starts at chapter 1, difficulty 1.
  if (last && last->StageType != +eSTAGETYPE::STAGE_TIMEATTACK) last = nullptr;
  // This must come before OnChapterSelect, which keeps the current difficulty if it is open in the
  // chapter.
  _difficulty = last ? last->Difficulty : 1;
  OnChapterSelect(last ? last->Chapter : 1);
  _ChapterListInstance->UpdateList(true);
  _RankingListInstance->UpdateList(true);
  // Chapters count from 1 and list rows from 0, so chapter 4 puts the focus on row 3.
  if (_ChapterListInstance->IsScroll() && _chapter > 1) _ChapterListInstance->SetFocus(_chapter - 1, false, 1);
  GameSupport::ShowTutorialFlag(eTutorialFlag::TIMEATTACK);
}

void UITimeAttackPanel::OnChapterSelect(int selectChapter) {
  _chapter = selectChapter;
  std::vector<bool> open;
  GameSupport::GetIsChapterDifficultylist(_chapter, open, eSTAGETYPE::STAGE_TIMEATTACK, -1);
  // Difficulties 1 to 3 map to entries 0 to 2, so the list must hold at least three entries.
  const auto isOpen = [&open](int difficulty) { return open[difficulty - 1]; };
  // A closed difficulty gives way to the highest open one: from 3, with only 1 and 2 open, it
  // becomes 2. If none is open it ends at 1.
  if (!isOpen(_difficulty)) _difficulty = isOpen(3) ? 3 : isOpen(2) ? 2 : 1;
  for (int i = 0; i < 3; ++i) kDifficultyTab->SetEnabled(i, isOpen(i + 1), false);
  // Set even when the difficulty has not changed, since the chapter has, and its stage is looked
  // up in the callback.
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
}

bool UITimeAttackPanel::OnDifficultyTabSelect(int nSelect, SelectEvent) {
  _difficulty = nSelect + 1;
  // The data comes first, because Renewal draws from the pointers set here.
  SetStageData();
  Renewal(true);
  return true;
}

void UITimeAttackPanel::SetStageData() {
  GameInfo& info = GameInfo::Instance();
  // Both are cleared first, so that a chapter without a matching stage does not show the record
  // and ranking of the one before.
  _timeattackcleardata = nullptr;
  _timeattackrankdata = nullptr;
  _stagetabledata = Tables::Game().FindStage([this](const Stage& stage) {
    return stage.StageType == +eSTAGETYPE::STAGE_TIMEATTACK && stage.Chapter == _chapter &&
           stage.Difficulty == _difficulty;
  });
  if (_stagetabledata) {
    // The player's record belongs to the exact stage, so it changes with the difficulty.
    _timeattackcleardata = info.GetTimeAttackClearData(_stagetabledata->ID);
    // The ranking is matched by chapter alone, and the first match is taken. Entries without table
    // data are passed over.
    _timeattackrankdata = FirstRecord(info.TimeAttackRankList(), [this](const TimeAttackRankData& each) {
      return each.TableData && each.TableData->Chapter == _chapter;
    });
  }
  // The number of rows may have changed, so the list is rebuilt here; Renewal merely refreshes it
  // in place.
  _RankingListInstance->UpdateList(true);
}

void UITimeAttackPanel::Renewal(bool bChildren) {
  constexpr int kChapterText = 1300;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kChapterNumber, "{0} {1:D2}", {Text(kChapterText), _chapter});
  FLocalizeString::SetLabel(kStoryNameLabel, _stagetabledata ? Text(_stagetabledata->Name) : "");
  TimeAttackRecordView{kon, koff, kUserCharListSlot, kHighestScoreLabel, kDateRemainLabel, kTimeAttackRemainTimeDescLb}
      .Show(_timeattackcleardata.get());
  // Selection and locks depend on the chapter and difficulty, so the visible rows are redrawn
  // without moving the list.
  _ChapterListInstance->RefreshNotMove();
  _RankingListInstance->RefreshNotMove();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->BG_Stage(kBGIndex, _chapter, _difficulty);
}

// The last chapters may have no trials: a lock there could never open.
int UITimeAttackPanel::_GetChapterElementCount() {
  const auto& chapters = Tables::Client().Chapters;
  // One stage at any difficulty is enough for a chapter to count.
  auto hasTrials = [](const GameClientTable::Chapter::Param& chapter) {
    return Tables::Game().FindStage([&](const Stage& stage) {
      return stage.StageType == +eSTAGETYPE::STAGE_TIMEATTACK && stage.Chapter == chapter.ID;
    }) != nullptr;
  };
  // The search runs from the back, and base() points just past the match, so the difference is a
  // count. With ten chapters and the last trials in the seventh, it gives 7; gaps before that
  // still count. With no trials at all it gives 0.
  return static_cast<int>(std::find_if(chapters.rbegin(), chapters.rend(), hasTrials).base() - chapters.begin());
}

void UITimeAttackPanel::_UpdateChapterListSlot(int index, UIChapterTglBtnSlot& slot) {
  const int chapter = Tables::Client().Chapters[index].ID;
  // Openness is asked for at the current difficulty, so the locks can change with the tab.
  // UIStoryPanel instead opens a chapter that is open at any difficulty.
  const bool open = GameSupport::IsMainStoryChapter(chapter, _difficulty, eSTAGETYPE::STAGE_TIMEATTACK, -1);
  slot.UpdateSlot(UIChapterTglBtnSlot::ePos::TimeAttack, index, chapter, chapter == _chapter, open);
}

// ---- Taps

void UITimeAttackPanel::OnClick_EnterBtn() {
  if (!_stagetabledata || !_manager) return;
  // InitComponent reads the same value, so the panel can come back to this stage later.
  UIValue::Instance().SetValue(Param::StageID, _stagetabledata->ID);
  _manager->ShowUI("StageDetailPopup", true);
}

void UITimeAttackPanel::ClickRankUser(int index) {
  constexpr int kTimeAttack = 1;
  // The count is 0 without ranking data, so this check also guards the pointer used below.
  if (index < 0 || index >= _GetRankingElementCount()) return;
  const TimeAttackRankUserData& user = *_timeattackrankdata->RankUserList[index];
  UIValue& values = UIValue::Instance();
  // Stored before the paths part, so the values are in place whether the popup opens now or after
  // the reply.
  values.SetValue(Param::RankUserType, kTimeAttack);
  values.SetValue(Param::TimeAttackRankStageID, _timeattackrankdata->TableID);
  values.SetValue(Param::TimeAttackRankUUID, user.UUID);
  // With bDetail set, no request is sent, and the reply handler runs directly as if the result
  // were 0.
  if (user.bDetail) return OnNetTimeAtkRankerDetail(0, nullptr);
  GameInfo::Instance().Send_ReqTimeAtkRankerDetail(_timeattackrankdata->TableID, user.UUID,
                                                   Bound(this, &UITimeAttackPanel::OnNetTimeAtkRankerDetail));
}

void UITimeAttackPanel::OnNetTimeAtkRankerDetail(int result, const PktMsgType*) {
  // The reply may be null, as ClickRankUser passes it that way, so it must not be read here. A
  // result other than 0 opens nothing.
  if (result == 0 && _manager) _manager->ShowUI("UserCharDetailPopup", true);
}
