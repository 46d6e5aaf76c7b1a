/*
 * Plays one story row by row: Next carries out rows until one waits for a click, waits for a time
 * or closes the talk, and OnClick_NextBtn, called by click or timer, moves _index on and calls
 * Next again. _index names the row in progress for the box, the log and the click handler alike,
 * so it may not advance before they are done. InitComponent borrows the heroine of the running
 * battle or makes a figure, and ReleaseHeroine undoes whichever it was. A CLOSE row and the skip
 * button both end in CloseAfterEndAni.
 */
#include "game/story/talk/UIStoryCommunicationPopup.h"

#include <algorithm>

#include "engine/animation/StatePlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/services/Services.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/room/figure/FigureUnit.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(UIStoryCommunicationPopup)

constexpr float kBlend = 0.15f;  // seconds between two poses
constexpr int kMouthLayer = 1;
// About the vertical axis. Two of them bring back the first heading, so ReleaseHeroine can undo
// the turn of PlaceHeroine with the same factor.
constexpr Quat kRound{0, 1, 0, 0};  // half a turn

// ---- Opening

void UIStoryCommunicationPopup::InitComponent() {
  _index = 1;  // row 0 has opened the popup
  mId = UIValue::Instance().GetValueOr(UIValue::EParamType::StroyID, 0);
  if (mId == 0) return;
  m_LogIndexList.clear();
  kStoryCommunicationLogList->EventGetItemCount = Bound(this, &UIStoryCommunicationPopup::GetSlotCount);
  kStoryCommunicationLogList->EventUpdate = Bound(this, &UIStoryCommunicationPopup::UpdateSlot);
  kStoryCommunicationLogList->UpdateList(true);
  kMainTalk->Init();
  ScenarioMgr::Instance().InitScenarioScene(mId);
  kNextBtn.Show(false);
  World::ShowCursor(true);

  World* world = World::Current();
  m_MainPlayer = world ? world->Player : nullptr;
  if (m_MainPlayer)
    PlaceHeroine();
  else
    MakeFigure();
  kMainTalk->Off();
  if (m_MainUnit) {
    const Part<AniEvent>& body = m_MainUnit->aniEvent();
    // Both moves are asked for now; the second call gets the length of the first, so that the idle
    // pose follows the start move instead of replacing it.
    const float length = body->PlayAni(eAnimation::Communication_Start, true, kBlend);
    body->PlayAni(eAnimation::Communication_Idle, true, kBlend, length);
  }
  // OnClick_SkipBtn drops the call by this name, so the two strings must agree.
  Later("Next", GetOpenAniTime(), &UIStoryCommunicationPopup::Next);
}

void UIStoryCommunicationPopup::PlaceHeroine() {
  constexpr float kCloseView = 30;                // degrees
  constexpr Vec3 kUsualView{-0.2f, 1.14f, 2.2f};  // before her, where she has no view of her own
  constexpr Vec3 kLight{13, 15, 16};
  Player& player = *m_MainPlayer;
  m_MainUnit = &player;
  m_MainCharPos = player.tableId();
  player.EnableBoneFace();
  player.LockChangeFace = true;

  const Part<InGameCamera>& camera = World::Current()->InGameCamera;
  camera->ExcludCullingMask(+eLayer::PlayerClone);
  const Vec3 view = player.CommunicationCameraPos == Vec3() ? kUsualView : player.CommunicationCameraPos;
  camera->SetFocusMode(&player.object(), kCloseView, view, player.CommunicationCameraRot);
  camera->SetPlayerLightPositionAndRotation({}, kLight, true);
  if (player.actionSystem()) player.actionSystem()->CancelCurrentAction();
  const Place& here = player.object().World();  // she may not have touched the ground yet
  // She turns round: behind her lies the place, not the wall at its entrance.
  player.SetInitialRigidBodyPos({here.position.x, player.posOnGround.y, here.position.z}, here.rotation * kRound);
  player.SetGroundedRigidBody();
}

void UIStoryCommunicationPopup::MakeFigure() {
  constexpr float kFigureScale = 700;
  m_MainCharPos = 1;
  FigureUnit* figure = GameSupport::CreateFigure("Character/Veyra", "Unit/Character/Face");
  m_MainUnit = figure;
  // Without a figure the talk still runs: Pose, PlayEnd and AudioSpectrumData pass over an empty
  // m_MainUnit.
  if (!figure) return;
  figure->object().HangUnder(kCharRoot.get(), false);
  Utility::InitTransform(figure->object(), {}, Normalised(Quat{0, 180, 0, 1}), Vec3::One() * kFigureScale);
  figure->object().SetLayer(LayerCamera::kInterface);
  figure->aniEvent()->GetBones();
}

// ---- Row by row

void UIStoryCommunicationPopup::Next() {
  // Rows marked NEXT run on in the same call. Say row 1 sets a pose with NEXT and row 2 is a line
  // with WAIT: the loop does both, stops with _index at 2 and shows the button, and the click goes
  // on at 3.
  while (const ScenarioParam* row = ScenarioMgr::Instance().GetScenarioParam(_index)) {
    kNextBtn.Show(false);
    auto type = eScenarioType::NONE;
    // An unknown command is logged and does nothing, but the Next column of its row still counts,
    // so the talk doesn't get stuck on it.
    if (!FromName(row->Type, type))
      LogErrorOnce("story " + std::to_string(row->Group) + ", row " + std::to_string(row->Num) +
                   ": there is no command " + row->Type);
    switch (type) {
      case eScenarioType::CLOSE:
        return Later("CloseAfterEndAni", PlayEnd(), &UIStoryCommunicationPopup::CloseAfterEndAni);
      case eScenarioType::CHAR_SET:
        Pose(*row);
        break;
      case eScenarioType::CHAR_TALK:
      case eScenarioType::CHAR_TALK_S:
        Speak(*row, *kMainTalk, true);
        if (m_MainPlayer) m_MainPlayer->EnableBoneFace();
        // Has to come before _index moves on, as the log stores it.
        AddToLog();
        break;
      case eScenarioType::SE_PLAY:
        PlaySound(*row);
        break;
      case eScenarioType::SE_STOP:
        if (m_dicSoundEffects.contains(row->Value1))
          SoundManager::Instance().PlayFxLoopSnd(row->Value1, FSaveData::Instance().GetSEVolume(), true);
        break;
      default:
        break;
    }
    if (row->Next == +eNEXTTYPE::TIMENEXT) return Later("AutoNext", row->Time, &UIStoryCommunicationPopup::AutoNext);
    if (row->Next != +eNEXTTYPE::NEXT) return ActiveNextBtn();
    ++_index;
  }
}

void UIStoryCommunicationPopup::ActiveNextBtn() {
  kNextBtn.Show(true);
}

void UIStoryCommunicationPopup::OnClick_NextBtn() {
  const ScenarioParam* row = ScenarioMgr::Instance().GetScenarioParam(_index);
  if (!row || bClose()) return;
  DropCalls("AutoNext");  // this step is taken now
  if (row->Type == "CHAR_TALK" || row->Type == "CHAR_TALK_S") {
    // The first step on a line that is still being typed shows it whole and leaves _index where it
    // is; the next one moves on. AutoNext comes through here, too: if its time is up before the
    // typing ends, the line is completed and then waits for a click.
    if (kMainTalk->kTextLabel->TextScroll()) {
      kMainTalk->SetText(row->Value2, false);
      return ActiveNextBtn();
    }
    if (!row->Voice.empty()) SoundManager::Instance().StopVoice();
  }
  ++_index;
  Next();
}

void UIStoryCommunicationPopup::Pose(const ScenarioParam& row) {
  if (!m_MainUnit) return;
  eAnimation body{};
  eFaceAnimation face{};
  if (FromName(row.Value2, body)) m_MainUnit->PlayAni(body);
  if (FromName(row.Value3, face)) m_MainUnit->PlayFaceAni(face);
}

// In the main box, or once more in one of the log.
void UIStoryCommunicationPopup::Speak(const ScenarioParam& row, UIStoryCommunicationUnit& box, bool now) {
  box.Off();
  const std::string portraits = Replaced(row.Value3, " ", "");
  if (row.Type == "CHAR_TALK_S") {
    UIStoryCommunicationUnit::Textures textures;
    for (const std::string& name : Split(portraits, ',')) textures.emplace_back(Portrait(name));
    // now means the main box. It alone plays voices, and a line of several speakers stands there
    // on the other side, but in the log on the player's.
    return box.SetText(textures, row.Value2, row.BundlePath, Split(Replaced(row.Voice, " ", ""), ','), !now, now);
  }
  const bool hers = static_cast<int>(row.Pos) == m_MainCharPos;
  if (portraits.empty())
    box.SetText(row.Value1, row.Value2, row.BundlePath, row.Voice, hers, now);
  else
    box.SetText(Portrait(portraits), row.Value2, row.BundlePath, row.Voice, hers, now);
}

Texture* UIStoryCommunicationPopup::Portrait(const std::string& name) {
  // A picture is loaded once, as the log shows the same faces again. One that failed to load stays
  // null and isn't tried again.
  const auto [known, isNew] = m_dicCharTextures.try_emplace(name);
  if (isNew) known->second = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", name + ".png");
  return known->second.get();
}

void UIStoryCommunicationPopup::PlaySound(const ScenarioParam& row) {
  SoundManager& sounds = SoundManager::Instance();
  const float volume = FSaveData::Instance().GetSEVolume();
  const auto [known, isNew] = m_dicSoundEffects.try_emplace(row.Value1);
  if (isNew) {
    sounds.AddAudioClip(row.Value1, row.Value2, volume);
    known->second = sounds.GetSnd(row.Value1);
  }
  if (row.Value3 == "LOOP")
    sounds.PlayFxLoopSnd(row.Value1, known->second.get(), volume);
  else
    sounds.PlaySnd(SoundManager::eSoundType::FX, known->second.get(), volume);
}

// ---- The log: the last lines but the present one

void UIStoryCommunicationPopup::AddToLog() {
  // The present line is among them, so the log shows three at most. After lines in rows 2, 5, 6, 9
  // and 12 the list holds 5, 6, 9 and 12, and the slots show 5, 6 and 9.
  constexpr std::size_t kKept = 4;
  m_LogIndexList.push_back(_index);
  if (m_LogIndexList.size() > kKept) m_LogIndexList.erase(m_LogIndexList.begin());
  kStoryCommunicationLogList->UpdateList(true);
}
int UIStoryCommunicationPopup::GetSlotCount() {
  // The cast comes before the subtraction: an empty list gives -1, raised to 0, where the unsigned
  // size would wrap round to a huge number.
  return std::max(static_cast<int>(m_LogIndexList.size()) - 1, 0);
}
void UIStoryCommunicationPopup::UpdateSlot(int index, SceneObject* slotObj) {
  auto* box = slotObj->Own<UIStoryCommunicationUnit>();
  if (!box || index < 0 || index >= GetSlotCount()) return;
  const ScenarioParam* row = ScenarioMgr::Instance().GetScenarioParam(m_LogIndexList[index]);
  if (!row) return;
  box->Init();
  Speak(*row, *box, false);
}

// ---- Her mouth

void UIStoryCommunicationPopup::AudioSpectrumData() {
  constexpr float kOpens = 10;  // for each unit of loudness
  // Called before the test for a unit, since this also redraws the bars of the box.
  const float heard = kMainTalk->kPlayerTalk->AudioSpectrumData();
  if (!m_MainUnit) return;
  const Ref<StatePlayer>& face = m_MainUnit->aniEvent()->aniFace();
  // Each frame goes 0.4 of the way to the target, which softens the jumps of the voice. A loudness
  // of 0.05 aims at 0.5, and from 0 the weight goes to 0.2, 0.32, 0.392; from a loudness of 0.1
  // on, the mouth aims at fully open.
  if (face) face->SetWeight(kMouthLayer, Lerp(face->Weight(kMouthLayer), Clamp01(kOpens * heard), 0.4f));
}

// ---- The end

float UIStoryCommunicationPopup::PlayEnd() {
  return m_MainUnit ? m_MainUnit->PlayAni(eAnimation::Communication_End) : 0;
}

void UIStoryCommunicationPopup::CloseAfterEndAni() {
  kMainTalk->Off();
  SetUIActive(false, true);
}

void UIStoryCommunicationPopup::OnClick_SkipBtn() {
  // Once the talk closes or her last move plays, a further press would start that move again.
  if (bClose() ||
      (m_MainUnit && m_MainUnit->aniEvent()->IsAniPlaying(eAnimation::Communication_End) != eAniPlayingState::None))
    return;
  const World* world = World::Current();
  if (world && world->StageInfoType == World::eStageInfoType::New)
    Services::Current().analytics->Event("SkipCommunication", {{"StageId", -1}, {"StoryId", mId}});
  // Else a waiting call could run another row during her last move.
  DropCalls("Next");
  DropCalls("AutoNext");
  Run(Skip(), "Skip");
}
Routine UIStoryCommunicationPopup::Skip() {
  constexpr float kEnough = 0.7f;  // of her last move
  const float length = PlayEnd();
  co_yield Seconds(length * kEnough);
  CloseAfterEndAni();
}

void UIStoryCommunicationPopup::OnDisabled() {
  if (!AppMgr::HasInstance()) return Base::OnDisabled();  // the game ends
  DropCalls();
  ReleaseHeroine();
  for (const auto& [name, sound] : m_dicSoundEffects)  // a skipped talk may have left one that repeats
    SoundManager::Instance().PlayFxLoopSnd(name, 0, true);
  activevn = nullptr;
  m_LogIndexList.clear();
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Stage) World::ShowCursor(false);
  Base::OnDisabled();
  ScenarioMgr::Instance().OnPopupEnd();
}

void UIStoryCommunicationPopup::ReleaseHeroine() {
  // Three cases: a borrowed heroine in a living world gets back her face, heading and camera; a
  // figure made here is removed; if the world has gone, only the references are cleared. A second
  // call finds both references empty and does nothing.
  if (m_MainPlayer && World::Current()) {
    const Part<InGameCamera>& camera = World::Current()->InGameCamera;
    camera->RestoreCullingMask();
    camera->SetPlayerLightPositionAndRotation({}, {}, true);
    m_MainPlayer->LockChangeFace = false;
    m_MainPlayer->EnableDefaultFace();
    m_MainPlayer->PlayAni(eAnimation::AttackIdle01);
    m_MainPlayer->object().SetRotation(m_MainPlayer->object().World().rotation * kRound);
    camera->SetInitialDefaultMode();
  } else if (m_MainUnit && !m_MainPlayer) {
    Remove(&m_MainUnit->object());
  }
  m_MainPlayer = nullptr;
  m_MainUnit = nullptr;
}
