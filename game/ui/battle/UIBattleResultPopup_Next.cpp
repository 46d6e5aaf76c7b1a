/*
 * Announces what the won stage has opened, and can start the same stage again. Result calls
 * NotiCheck after its last box. A retry is a chain of requests: OnClick_Retry checks the ticket
 * and notes the character and the multiple, a filled last skill slot is emptied first where
 * needed, then StartStage asks for the start and OnNetGameStart enters. A reply other than 0
 * breaks the chain and leaves mRetry false, so the button can be used again.
 */
#include "game/app/AppMgr.h"
#include "game/data/AccountEnums.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/battle/UIBattleResultPopup.h"
#include "game/ui/framework/GrowthNotices.h"
#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"

// Texts
constexpr int kSpecialModeOpen = 4103, kDailyOpen = 4104, kEventOpen = 4105, kTimeAttackOpen = 4106;

// ---- What the stage has opened

void UIBattleResultPopup::NotiCheck() {
  NoticeNewModes();
  const int before = Record().CharBeforeLevel;
  if (_chardata) NoticeGrowth(*_chardata, before, Record().CharAfterLevel, before + 1);
}

void UIBattleResultPopup::NoticeNewModes() {
  if (!GameInfo::Instance().bFastStageClear) return;
  constexpr int kFirst = 3;  // in the list of the stages that open a mode
  constexpr int kModes[] = {kDailyOpen, kEventOpen, kSpecialModeOpen, kTimeAttackOpen};
  const std::vector<int>& stages = Tables::Config().StageTypeOpenIDList;
  // Mode and stage are paired by position: entry 3 of the list belongs to kDailyOpen, entry 6 to
  // kTimeAttackOpen. A shorter list leaves the last modes out.
  for (std::size_t i = 0; i < std::size(kModes) && kFirst + i < stages.size(); ++i)
    if (stages[kFirst + i] == Record().StageID)
      NoticePopup::ShowText(NoticePopup::eTYPE::TEXT, Text(kModes[i]), "", NoticePopup::eRUNTYPE::NONE, 0, 0);

  // Another round of the chapter, or the next one
  constexpr int kDifficultyOpen = 9901, kChapterOpen = 9902, kNormal = 2335;
  const GameTable::Stage::Param* won = Tables::Game().FindStage(Record().StageID);
  for (const GameTable::Stage::Param& stage : Tables::Game().Stages) {
    if (!won || stage.LimitStage != won->ID || stage.StageType != +eSTAGETYPE::STAGE_MAIN_STORY) continue;
    const auto* chapter = Tables::Client().FindChapter(stage.Chapter);
    std::string news;
    // Difficulty 1 gives text 2335, difficulty 2 gives 2336.
    if (stage.Difficulty > won->Difficulty) news = Text(kDifficultyOpen, {Text(kNormal - 1 + stage.Difficulty)});
    // Comes second on purpose of order: a stage that is both harder and in a later chapter is
    // announced once, as a new chapter.
    if (stage.Chapter > won->Chapter && chapter) news = Text(kChapterOpen, {Text(chapter->Name)});
    if (!news.empty()) NoticePopup::ShowText(NoticePopup::eTYPE::TEXT, news, "", NoticePopup::eRUNTYPE::NONE, 0, 0);
  }
}

// ---- The same stage again

void UIBattleResultPopup::OnClick_Retry() {
  if (!mStageData || bClose() || mRetry || GameInfo::Instance().IsProtocolData()) return;  // it is paid once
  const int ticket = GameSupport::GetStageTicket(*mStageData, GameInfo::Instance().SelectMultipleIndex);
  if (!MayBeginStage(*mStageData, ticket)) return;

  GameInfo& info = GameInfo::Instance();
  const auto character = info.GetCharData(info.SeleteCharUID);
  if (!character) return;
  // Kept in members because StartStage may run later, from the reply to the skill request.
  _seletecuid = character->CUID;
  _multipleindex = info.SelectMultipleIndex;
  if (!GameSupport::GetCharLastSkillSlotCheck(*character)) return StartStage();
  // A copy, so the character's own skills aren't changed here; the request carries the emptied
  // last slot.
  auto skills = character->EquipSkill;
  skills.back() = 0;
  info.Send_ReqApplySkillInChar(character->CUID, skills, Bound(this, &UIBattleResultPopup::OnSkillOutGameStart));
}

void UIBattleResultPopup::StartStage() {
  GameInfo::Instance().Send_ReqStageStart(mStageData->ID, _seletecuid, _multipleindex,
                                          Bound(this, &UIBattleResultPopup::OnNetGameStart));
}

void UIBattleResultPopup::OnSkillOutGameStart(int result, const PktMsgType*) {
  if (result == 0) StartStage();
}

void UIBattleResultPopup::OnNetGameStart(int result, const PktMsgType*) {
  if (result != 0) return;
  // Set before EnterStage, because OnDisabled reads it to decide about the lobby camera.
  mRetry = true;
  EnterStage(*mStageData);
}
