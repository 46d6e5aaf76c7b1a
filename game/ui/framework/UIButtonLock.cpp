/*
 * Works out whether a button is locked and what the player is told about it. OnEnabled calls Init,
 * which stores the answer in _block and shows it by hiding the button or by the lock with its
 * label. Taps and IsLock read the stored answer, so Init must run again after progress made while
 * the button stays enabled.
 */
#include "game/ui/framework/UIButtonLock.h"

#include "game/app/AppMgr.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/UserData.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"

// Texts
constexpr int kNeedsRank = 410, kNeedsChapter = 411, kNeedsStage = 412, kOpensAfterStage = 422;

REGISTER_CLASS(UIButtonLock)

void UIButtonLock::OnEnabled() {
  // With Review set, the button's own condition is overwritten by level 1, so just an account
  // below level 1 finds it locked.
  if (AppMgr::Instance().Review) {
    kCheckType = eLOCKCHECKTYPE::RANK;
    kCheckValue = 1;
  }
  Init();
}

bool UIButtonLock::IsCheckLock() const {
  switch (kCheckType) {
    case eLOCKCHECKTYPE::RANK:
      return GameInfo::Instance().UserData().Level < kCheckValue;
    case eLOCKCHECKTYPE::CHAPTERCLEAR:
    case eLOCKCHECKTYPE::STAGECLEAR:
      return !IsStageCleared(kCheckValue);
  }
  // A kind other than the three above counts as locked.
  return true;
}

void UIButtonLock::Init() {
  _block = IsCheckLock();
  FLocalizeString::SetLabel(kLockLabel, "");
  // In this mode the whole object goes off, so the lock and its reason aren't needed.
  if (kLockType == eLOCKSHOWTYPE::HIDE) return object().SwitchOn(!_block);
  kLock->SwitchOn(_block);
  if (_block && kLock) FLocalizeString::SetLabel(kLockLabel, Reason(kNeedsRank, kNeedsChapter, kNeedsStage));
}

std::string UIButtonLock::Reason(int rank, int chapter, int stage) const {
  if (kCheckType == eLOCKCHECKTYPE::RANK) return Text(rank, {kCheckValue});
  const GameTable::Stage::Param* row = GameInfo::Instance().GameTable().FindStage(kCheckValue);
  if (!row) return {};
  if (kCheckType == eLOCKCHECKTYPE::STAGECLEAR) return Text(stage, {Text(row->Name)});
  // The chapter named is that of the stage to be cleared. The stage is checked again because
  // _block may be older; an empty reason makes OnLock skip the toast.
  return IsStageCleared(kCheckValue) ? std::string() : Text(chapter, {row->Chapter});
}

bool UIButtonLock::OnLock() {
  if (!_block) return false;
  if (const std::string reason = Reason(+eTEXTID::LOCKMSG, Refusal::kOpensAfterChapter, kOpensAfterStage);
      !reason.empty())
    MessageToastPopup::Show(reason, true);
  // The tap counts as refused even if there was no reason to show.
  return true;
}

void UIButtonLock::OnClick_Button() {
  if (!OnLock()) onClick.Call();
}
