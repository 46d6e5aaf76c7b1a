/*
 * Shows and hides the parts of an overlay as a cut scene asks for them, and takes the player's
 * answers back to that scene. The Show calls that are given a director keep it in
 * mCurrentDirector, which skipping and jumping use later. Panels marked with CinematicUI are
 * gathered by name at creation and switched by that name. A pause stores the cursor and the time
 * scale, and OnBtnResume puts them back, whether the pause key, the resume button or a skip led
 * there. Enabling the popup hides its parts, so it has to be on before one of them is shown.
 */
#include "game/ui/battle/UICinematicPopup.h"

#include "engine/scene/Clock.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/story/cutscene/CinematicUI.h"
#include "game/story/cutscene/Director.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/TitleUIManager.h"

REGISTER_CLASS(UICinematicPopup)

constexpr int kTitleLines = 950;  // texts: what is spoken on the title

// The last markers go when the application has gone already.
static bool OnTitle() {
  return AppMgr::HasInstance() && AppMgr::Instance().SceneType == AppMgr::eSceneType::Title;
}
static bool CursorShown() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  return input && input->IsShowCursor;
}
static void ShowCursor(bool show) {
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(show);
}

void UICinematicPopup::OnCreated() {
  Base::OnCreated();
  // The object's name is the key, so of two marked objects with the same name the later one
  // replaces the earlier.
  for (const CinematicUI* marked : object().BelowAll<CinematicUI>(true))
    UIComponentDic[marked->object().name] = &marked->object();
}

void UICinematicPopup::OnEnabled() {
  Base::OnEnabled();
  HideAll();
}

void UICinematicPopup::HideAll() {
  HideBossName();
  HideSkipButton();
  HideJumpSection();
  HideDialog();
  PauseObj.Show(false);
}

// ---- What markers show

void UICinematicPopup::ShowBossName(Director* director, EAnchorBossName anchor,
                                    const GameClientTable::Monster::Param& tableData) {
  static constexpr std::string_view kMiddleDot = "\u30FB";  // between a boss's title and name
  mCurrentDirector = director;
  // Cards at other anchors go first, since the new name may belong to a different corner than the
  // last one.
  HideBossName();
  const std::string whole = Text(tableData.Name);
  const std::size_t dot = whole.find(kMiddleDot);
  const auto& card = BossNames[+anchor];
  if (dot == std::string::npos) {
    card->Show("", whole);
  } else {
    // With "A・B・C" the card gets "A" as the title and "B" as the name; what follows a second dot
    // is dropped. The dot takes several bytes, hence its size() rather than 1. Without a second
    // dot, find gives npos and substr keeps the whole rest.
    const std::string name = whole.substr(dot + kMiddleDot.size());
    card->Show(whole.substr(0, dot), name.substr(0, name.find(kMiddleDot)));
  }
  // The marked panels make way for the name. HideBossName doesn't bring them back; that takes
  // another ShowCinematicUI.
  for (const auto& [name, panel] : UIComponentDic)
    if (panel) panel->SwitchOn(false);
}
void UICinematicPopup::HideBossName() {
  for (const Part<UIBossName>& card : BossNames) card->Hide();
}

void UICinematicPopup::ShowSkipButton(Director* director) {
  mCurrentDirector = director;
  BtnSkip.Show(true);
  ShowCursor(true);
}
void UICinematicPopup::HideSkipButton() {
  // On the title the button stays, even when HideAll runs as the popup is enabled.
  if (!OnTitle()) BtnSkip.Show(false);
}

void UICinematicPopup::ShowJumpSection(Director* director, float time) {
  // Both values are kept for OnBtnJumpSection, which may come much later: the scene to move and
  // the second to move it to.
  mCurrentDirector = director;
  mJumpSectionTime = time;
  BtnJumpSection.Show(true);
}
void UICinematicPopup::HideJumpSection() {
  BtnJumpSection.Show(false);
}

void UICinematicPopup::ShowDialog(Director* director, int groupId, int num) {
  mCurrentDirector = director;
  LbDialog.Show(true);
  // The title's lines come from the general texts, where num 3 is text 953 and groupId plays no
  // part. Elsewhere the scenario looks the line up by group and number.
  LbDialog->SetText(OnTitle() ? Text(kTitleLines + num) : ScenarioMgr::Instance().GetText(groupId, num));
}
void UICinematicPopup::HideDialog() {
  LbDialog.Show(false);
}

void UICinematicPopup::ShowCinematicUI(const std::string& uiName) {
  ActivateUI(uiName, true);
}
void UICinematicPopup::HideCinematicUI(const std::string& uiName) {
  ActivateUI(uiName, false);
}

// A name that the popup doesn't know means the screen on which a new player chooses her first heroine.
void UICinematicPopup::ActivateUI(const std::string& uiName, bool active) {
  if (const auto found = UIComponentDic.find(uiName); found != UIComponentDic.end()) {
    // A known name ends here even if its object has gone, so it is never taken for the screen
    // below.
    if (found->second) found->second->SwitchOn(active);
    return;
  }
  GameUIManager* screens = GameUIManager::Instance();
  if (FComponent* choice = screens ? screens->GetUI("FirstCharSelectPopup") : nullptr)
    choice->SetUIActive(active, false);
}

// ---- The player's answers

void UICinematicPopup::ShowPausePopup() {
  if (!PauseObj) return;
  // Has to come before PauseObj is switched on, because OnEnabled hides PauseObj again through
  // HideAll.
  if (!object().ownSwitch()) SetUIActive(true, false);
  // A second call during a pause must stop here, or it would store the halted scale 0 as
  // mTimeScale and resuming would leave the clock at a standstill.
  if (PauseObj->Live()) return;
  PauseObj->SwitchOn(true);
  mTimeScale = Clock::Scale();
  Clock::SetScale(0);  // else what is in force around the scene would run out
  // The release of the key press that opened the pause doesn't count; the key must go down again
  // while the pause is shown.
  mbPausePressed = false;
  mbShowCursor = CursorShown();
  ShowCursor(true);
}

// The key that pauses a cut scene also lets it go on; one that was paused in its last moment ends all the same.
void UICinematicPopup::OnFrame() {
  Base::OnFrame();
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!PauseObj || !PauseObj->Live()) return;
  if (!Director::CurrentPlaying) return OnBtnResume();
  if (!input) return;
  if (input->GetButtonDown(eKeyKind::Pause)) mbPausePressed = true;
  // The key acts on its release, and only after a press that was seen during this pause. The
  // exchange clears the mark, so one press resumes once.
  if ((input->GetButtonUp(eKeyKind::Pause) && std::exchange(mbPausePressed, false)) || input->PadWentBack())
    OnBtnResume();
}

void UICinematicPopup::OnBtnSkip() {
  if (OnTitle() && TitleUIManager::Instance()) TitleUIManager::Instance()->PlaySound(0, false);
  // OnBtnResume sets the cursor to mbShowCursor, which may be left from an earlier pause. Storing
  // the present state first makes a skip leave the cursor as it is.
  mbShowCursor = CursorShown();
  // Resuming comes before quitting, so that the clock and a paused scene run again when the
  // director is told to end.
  OnBtnResume();
  if (mCurrentDirector) mCurrentDirector->ForceQuit(true);
}

void UICinematicPopup::OnBtnResume() {
  if (!PauseObj) return;
  ShowCursor(mbShowCursor);
  // Skipping without a pause comes through here too. Then mTimeScale is not of this moment and
  // must not reach the clock, so PauseObj is tested before it is switched off below.
  if (PauseObj->Live()) Clock::SetScale(mTimeScale);
  if (Director* scene = Director::CurrentPlaying.get(); scene && scene->isPause) scene->Resume();
  PauseObj->SwitchOn(false);
}

void UICinematicPopup::OnBtnJumpSection() {
  Services::Current().analytics->Event("SkipStartScenarioCutScene", {{"Tutorial", 0}});
  // The button goes before the jump, so one showing of it gives one jump.
  HideJumpSection();
  if (mCurrentDirector) mCurrentDirector->SetTime(mJumpSectionTime);
}
