/*
 * Tells a story as a chain of rows. Next copies the row at _storyTalkIndex into m_row, lets
 * Execute carry out its command, and then goes straight on or leaves it to WaitFor to arrange how
 * the story continues. Taps and the automatic mode meet in OnClick_NextBtn, which completes a line
 * that is still being written or steps to the following row. StartRun has to come before the first
 * Next, because it sets the group, the index and the flags that all of this reads.
 */
#include "game/story/player/StoryPlayer.h"

#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/app/Utility.h"
#include "game/data/FSaveData.h"
#include "game/story/player/StorySlots.h"
#include "game/story/player/UIStoryBGUnit.h"

REGISTER_CLASS(StoryPlayer)

void StoryPlayer::OnCreated() {
  Base::OnCreated();
  constexpr float kAwayFromNotch = 70;
  if (AppMgr::Instance().WideScreen) {
    // The shift is relative to the place that the template gave the button: from x 600 it goes to
    // 530.
    const Vec3 at = kLogCloseBtn->object().local().position;
    kLogCloseBtn->object().SetLocalPosition({at.x - kAwayFromNotch, at.y, at.z});
  }
  kAutoToggle->EventCallBack = Bound(this, &StoryPlayer::OnAutoToggleSelect);
  LogList().Shows(this, &StoryPlayer::LogCount, &StoryPlayer::UpdateLogSlot);
  _selListInstance->Shows(this, &StoryPlayer::SelectCount, &StoryPlayer::UpdateSelectSlot);
}

FList& StoryPlayer::LogList() {
  return *Part<FList>();
}
UIStoryBGUnit& StoryPlayer::Background() {
  return *Part<UIStoryBGUnit>();
}

void StoryPlayer::StartRun(int group) {
  // A call of Next left over from an earlier story would tell a row of the new group before its
  // time.
  DropCalls("Next");
  ScenarioMgr::Instance().InitScenarioScene(group);
  for (const auto* label : {&kCenterTextLabel, &kCharNameLabel, &kTalkTextLabel}) (*label)->SetText("", false, true);
  for (SceneObject* hidden : {&kNextBtn->object(), &kLogCloseBtn->object(), &LogList().object()})
    hidden->SwitchOn(false);
  kStorySelectListObj->SwitchOn(false);
  kStoryword->SwitchOn(false);
  _scenarioGroupID = group;
  _storyTalkIndex = 1;  // row 0 has opened the screen
  m_row = {};
  m_currentType = eScenarioType::NONE;
  _bAuto = _bRememberValue = m_uiHideFlag = false;
  _waitAuto = true;  // until the first row runs
  m_slotSelectItem.reset();
  _logScenarioList.clear();
  // OnAutoToggleSelect answers Enable without doing anything, so setting the toggle back can't
  // count as a tap.
  kAutoToggle->SetToggle(0, SelectEvent::Enable);

  constexpr int kKeyboardSounds = 3;
  // Cleared first, or a second run would hold each name twice.
  m_keyboardNamelist.clear();
  for (int n = 1; n <= kKeyboardSounds; ++n) {
    const std::string name = "snd_story_keyboard_eff_0" + std::to_string(n);
    m_keyboardNamelist.push_back(name);
    SoundManager::Instance().AddAudioClip(name, "Sound/Fx/Story/" + name + ".ogg", FSaveData::Instance().GetSEVolume());
  }
}

// ---- Row by row

void StoryPlayer::Next() {
  // Rows that don't wait are told in this loop, so a long chain of them doesn't nest calls.
  while (true) {
    _waitAuto = false;
    // kEndIdx is the last row of the branch. With a branch of rows 4 to 6 and a meeting point of
    // 10, index 7 is the first beyond the end, and the story jumps to 10. Without this it would
    // run into the rows of the next choice.
    if (m_slotSelectItem && m_slotSelectItem->kEndIdx < _storyTalkIndex) {
      m_slotSelectItem.reset();
      _storyTalkIndex = m_selectEndMoveIdx;
    }
    const ScenarioParam* row = ScenarioMgr::Instance().GetScenarioParam(_storyTalkIndex);
    if (!row) return;
    for (const char* earlier : {"AutoNext", "ActiveNextBtn"}) DropCalls(earlier);
    kNextBtn.Show(false);

    // A copy, since the lines below and some commands change the row, while the scenario has to
    // keep its own.
    m_row = *row;
    // In lines of talk Value1 is the speaker's name as it is shown, so its spaces stay. Value2
    // keeps them in every row, as it holds the text.
    if (m_row.Type != "CHAR_TALK" && m_row.Type != "CHAR_TALK_S") m_row.Value1 = Replaced(m_row.Value1, " ", "");
    for (std::string* value : {&m_row.Value3, &m_row.Value4, &m_row.Value5, &m_row.Voice})
      *value = Replaced(*value, " ", "");
    m_delay = m_row.Time;
    m_currentType = eScenarioType::NONE;
    if (!FromName(m_row.Type, m_currentType)) {
      Report("there is no such command");
      // The type is NONE now, which Execute passes over, so the loop goes on to the following row.
      m_row.Next = +eNEXTTYPE::NEXT;
    }
    const Ends ends = Execute();
    // OfferChoices waits for a pick or has already called Next itself; going on here would move
    // the index a second time.
    if (ends == Ends::ByItself) return;
    // Read only after Execute, because a command may change how its row waits, as ColourBackground
    // does.
    if (m_row.Next != +eNEXTTYPE::NEXT) return WaitFor(ends);
    ++_storyTalkIndex;
  }
}

void StoryPlayer::WaitFor(Ends ends) {
  // Only a timed row locks out taps. In the automatic mode a row that waits for the player goes on
  // after the same delay, but a tap may come before it.
  _waitAuto = m_row.Next == +eNEXTTYPE::TIMENEXT;
  if (_waitAuto || _bAuto)
    Later("AutoNext", m_delay, &StoryPlayer::AutoNext);
  else if (ends == Ends::AtOnce)
    ActiveNextBtn();
  else
    Later("ActiveNextBtn", m_delay, &StoryPlayer::ActiveNextBtn);
}

void StoryPlayer::ActiveNextBtn() {
  kNextBtn.Show(true);
}

void StoryPlayer::AutoNext() {
  // OnClick_NextBtn turns away whatever comes while this is set, this call included.
  _waitAuto = false;
  OnClick_NextBtn();
}

void StoryPlayer::OnClick_NextBtn() {
  if (bClose() || m_uiHideFlag || _waitAuto || kLogCloseBtn->object().Live() || kStorySelectListObj->Live()) return;
  if (!ScenarioMgr::Instance().GetScenarioParam(_storyTalkIndex)) return;
  StopKeyboardSound();
  if (m_currentType == eScenarioType::CHAR_TALK) {
    // Otherwise the pending call would skip the row that this tap leads to.
    DropCalls("AutoNext");
    // The first tap on an unfinished line only shows the rest of it, and the second one leaves it.
    // When the story goes on by itself, the dropped call is replaced by one that leaves
    // TakeWaitTime to read the whole text.
    if (kTalkTextLabel->TextScroll()) {
      kTalkTextLabel->SetText(m_row.Value2, false, true);
      if (_bAuto || m_row.Next == +eNEXTTYPE::TIMENEXT) Later("AutoNext", TakeWaitTime, &StoryPlayer::AutoNext);
      return;
    }
    LeaveLine();
  }
  ++_storyTalkIndex;
  Next();
}

void StoryPlayer::LeaveLine() {
  kStoryword->SwitchOn(false);
  SoundManager::Instance().StopVoice();
}

StoryPlayer::Ends StoryPlayer::Execute() {
  using enum eScenarioType;
  switch (m_currentType) {
    case SEL_TALK:
      OfferChoices();
      return Ends::ByItself;
    case TEXT_CENTER:
      kCenterTextLabel->SetText(m_row.Value1, !_bAuto && !m_row.Value1.empty(), true);
      return Ends::AtOnce;
    case BG_COLOR:
      return ColourBackground();
    case BLR_TEX_ON:
      Background().BlurOn(m_row.Pos);
      return Ends::AtOnce;
    case BLR_TEX_OFF:
      Background().BlurOff();
      return Ends::AtOnce;

    case BGM_STOP:
      StopBGM(m_row.Pos, m_row.Value1 == "FADE_OUT", m_row.Time);
      return Ends::AtOnce;
    case SE_PLAY:
      PlayEffectSound();
      return Ends::AtOnce;
    case SE_STOP:
      if (const Ref<SoundClip>* clip = m_dicSoundEffects.Find(m_row.Value1))
        StopSE(clip->get(), m_row.Pos, m_row.Value4 == "FADE_OUT");
      return Ends::AtOnce;
    case EFF_PLAY:
      PlayEffect();
      return Ends::AtOnce;
    case EFF_STOP:
      // The object is only switched off and stays under its name, so that a later EFF_PLAY finds
      // it without loading.
      if (const Ref<SceneObject>* effect = m_dicEffects.Find(m_row.Value1); effect && *effect)
        (*effect)->SwitchOn(false);
      return Ends::AtOnce;
    case SHAKE_BG:
      if (m_row.Value1 == "ALL") ShakeAll(m_row.Time);
      if (m_row.Value1 == "BG") Run(ShakeObject(&Background().object(), m_row.Time, m_manner.shake));
      if (m_row.Value1 == "TALK") Run(ShakeObject(&kTalkAniPlay->object(), m_row.Time, m_manner.shake));
      return Ends::AtOnce;
    default:  // those that only other players know
      return Ends::AtOnce;
  }
}

StoryPlayer::Ends StoryPlayer::ColourBackground() {
  if (m_row.Value3.empty()) return Ends::AtOnce;
  HideTalk();
  // The row always takes its time and can't be tapped away, whatever its own Next says. That also
  // holds if the colour is refused: "1,1,1" has three parts, is reported, and the story goes on
  // after the row's time.
  m_row.Next = +eNEXTTYPE::TIMENEXT;
  const std::vector<std::string> parts = Split(m_row.Value3, ',');
  const bool fades = m_row.Value4 == "FADE";
  if (parts.size() < 4)
    Report("a colour needs four numbers");
  else if (fades || m_row.Value4.empty() || m_row.Value4 == "NONE")
    Background().SetBGColor({Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2]),
                             Utility::SafeParse(parts[3])},
                            fades ? m_row.Time : 0);
  return Ends::InTime;
}

// Who is named as standing stands, even when the row tells all others to listen.
StoryPlayer::Role StoryPlayer::RoleOf(const std::string& name) const {
  const auto named = [&name](const std::string& list, bool all) {
    const std::vector<std::string> names = Split(Replaced(list, " ", ""), ',');
    return std::ranges::find(names, name) != names.end() || (all && std::ranges::find(names, "ALL") != names.end());
  };
  // Value1 lists who talks, Value2 who listens, Value3 who stands, and ALL counts in the last two.
  // With "A", "ALL" and "B", A talks, B stands and C listens. With "C" in Value2 and "ALL" in
  // Value3, C still listens, since a name goes before ALL.
  if (named(m_row.Value1, false)) return Role::Talks;
  if (named(m_row.Value3, !named(m_row.Value2, false))) return Role::Stands;
  return named(m_row.Value2, true) ? Role::Listens : Role::None;
}

void StoryPlayer::Report(const std::string& what) const {
  LogErrorOnce("story " + std::to_string(m_row.Group) + ", row " + std::to_string(m_row.Num) + " (" + m_row.Type +
               "): " + what);
}

// ---- Lines

// By the player's option; 0 for an unknown one
float StoryPlayer::GetAutoCharVoice() {
  constexpr float kPauses[] = {1.5f, 1, 0.5f};
  const int option = FSaveData::Instance().VLAuto;
  return option >= 0 && option < 3 ? kPauses[option] : 0;
}
float StoryPlayer::GetAutoNarration() {
  // The three options give 3, 2 and 1.
  return 2 * GetAutoCharVoice();
}

void StoryPlayer::SetText(const Part<FLabelTextShow>& label, const std::string& text, bool banim) {
  constexpr float kSpeeds[] = {0.15f, 0.05f, 0.01f};  // seconds a letter
  constexpr int kAtOnce = 3;
  const int option = FSaveData::Instance().VLText;
  // An unknown option writes at the middle speed, 0.05 seconds a letter.
  if (option != kAtOnce) label->kCharSpeed = option >= 0 && option < 3 ? kSpeeds[option] : kSpeeds[1];
  label->SetText(text, banim && option != kAtOnce, true);
}

void StoryPlayer::HideTalk() {
  // Asked first so that a window that is already hidden doesn't play its hiding clip again.
  if (TalkShown()) kTalkAniPlay->Play(1);
}

void StoryPlayer::ShowSpeaker() {
  constexpr Colour kSpoken{1, 1, 1, 1}, kTold{0.9333333f, 0.8745098f, 0.4666667f, 1};
  _logScenarioList.push_back(m_row);
  kTalkAniPlay.Show(true);
  // A row without a name is narration: no name plate, and another colour and frame.
  const bool spoken = !m_row.Value1.empty();
  kTalkNameRoot->SwitchOn(spoken);
  kTalkTextLabel->kLabel->colour = spoken ? kSpoken : kTold;
  kTalkBGSprite->sprite = spoken ? "frm_Story_C" : "frm_Story_Noname";
  if (!TalkShown()) kTalkAniPlay->Play(0);
  SetText(kCharNameLabel, m_row.Value1, false);
  SetText(kTalkTextLabel, m_row.Value2, true);

  // Nothing needs hiding here, as LeaveLine switched the button off with the line before.
  if (m_row.TremIndex.empty()) return;
  m_curStoryWordIdx.clear();
  for (const std::string& term : Split(m_row.TremIndex, ','))
    if (int id = 0; ToNumber(term, id)) m_curStoryWordIdx.push_back(id);
  kStoryword->SwitchOn(true);
  if (auto* pop = kStoryword->Own<ScaleTween>())
    pop->Start(ValueTween::Style::Once, Vec3::One() * 0.01f, Vec3::One(), 0.5f);
}

float StoryPlayer::ReadingTime() const {
  // 40 units at 0.05 seconds take 2 seconds.
  return kTalkTextLabel->kCharSpeed * static_cast<float>(UnitCount(m_row.Value2));
}

void StoryPlayer::PlayKeyboardSound(float ftime) {
  Run(PlayKeyboard(ftime), m_keyboardPlayer);
}
void StoryPlayer::StopKeyboardSound() {
  Halt(m_keyboardPlayer);
}
Routine StoryPlayer::PlayKeyboard(float) {
  // At 0.05 seconds a letter and 0.5 for keys, a sound comes every 0.025 seconds. The loop ends by
  // itself once the text is complete. StartRun must have filled the list of names, because an
  // empty one has no index to pick.
  const float interval = kTalkTextLabel->kCharSpeed * m_manner.keys;
  while (kTalkTextLabel->TextScroll()) {
    const auto index = static_cast<std::size_t>(Random::Whole(0, static_cast<int>(m_keyboardNamelist.size())));
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, m_keyboardNamelist[index],
                                     FSaveData::Instance().GetSEVolume());
    co_yield Seconds(interval);
  }
}
