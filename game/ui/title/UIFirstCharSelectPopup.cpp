/*
 * Lets a new player look through three heroines, take one and begin the stage with her. Enabling
 * the popup pauses the stage's opening, and _chartableid then carries the current choice through
 * the model, the voice, the texts and the requests. Confirming runs a chain: add the character,
 * start the stage, then hide the popup and resume the opening. Each step waits for the reply to
 * the one before, and a failure leaves the popup open so that the player can confirm again.
 */
#include "engine/base/Random.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIStatusUnit.h"

// A new player chooses her first heroine. The stage's opening stands still meanwhile, and goes on with the one she
// took.
class UIFirstCharSelectPopup : public FComponent {
  CLASS(UIFirstCharSelectPopup, FComponent)
 public:
  Part<SceneObject> kSelete, kInfo;  // all of them, and one
  Part<TextureView> kCharTex;
  Part<TextLabel> kNameLabel, kCvLabel, kIllustLabel;
  Part<ScrollText> kTextArea;
  Part<PushButton> kCvPlayBtn;
  std::vector<Part<UIStatusUnit>> kStatusUnit;

  void OnClick_CharSeleteBtn(int tableid);
  // The arrows go round in a ring over the ids 1 to kHeroines: left from 1 leads to 3, and right
  // from 3 leads to 1. This relies on the table ids being consecutive and starting at 1.
  void OnClick_Arrow_LBtn() { Show(_chartableid == 1 ? kHeroines : _chartableid - 1); }
  void OnClick_Arrow_RBtn() { Show(_chartableid == kHeroines ? 1 : _chartableid + 1); }
  void OnClick_CvPlayBtn();
  void OnClick_CharBtn();
  void OnClick_CancleBtn();
  void OnClick_OKBtn();

  void OnEnabled() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  bool IsBackButton() const override { return false; }

 private:
  // PlayAnimtion gets these as numbers: kToInfo is 2 and kToSelection follows as 3. A name added
  // between them would change which clip the second one plays.
  enum Clip { kToInfo = 2, kToSelection };
  static constexpr int kHeroines = 3;

  void Show(int tableid);
  void LoadChar();
  void PlaySelected();
  void OnMsg_CharSelect();
  void OnSuccessCharSelect(int result, const PktMsgType* reply);
  void OnSuccessStageStart(int result, const PktMsgType* reply);

  // The table id of the heroine on show. It keeps its value after a return to the selection, and
  // the later request handlers read it again.
  int _chartableid = 1;
  Ref<Director> mDirector;  // of the opening
};
DESCRIBE(UIFirstCharSelectPopup, kSelete, kInfo, kCharTex, kNameLabel, kCvLabel, kIllustLabel, kTextArea, kCvPlayBtn,
         kStatusUnit)
OPERATIONS(UIFirstCharSelectPopup, OnClick_CharSeleteBtn, OnClick_Arrow_LBtn, OnClick_Arrow_RBtn, OnClick_CvPlayBtn,
           OnClick_CharBtn, OnClick_CancleBtn, OnClick_OKBtn)
REGISTER_CLASS(UIFirstCharSelectPopup)

// Sounds
constexpr int kSelectionSound = 68, kInfoSound = 69;

void UIFirstCharSelectPopup::OnEnabled() {
  World* world = World::Current();
  // The opening is looked up and paused just once; when the popup is enabled again the stored
  // director is kept. It stays empty if the stage has no \"Start\" director, and
  // OnSuccessStageStart handles that case.
  if (!mDirector && world) {
    mDirector = world->GetDirector("Start");
    if (mDirector) mDirector->Pause();
  }
  World::ShowCursor(true);
  Base::OnEnabled();
}

void UIFirstCharSelectPopup::OnDisabled() {
  World::ShowCursor(false);
  // The check keeps this from creating a render target merely to destroy it.
  if (RenderTargetChar::HasInstance()) RenderTargetChar::Instance().DestroyRenderTarget();
  Base::OnDisabled();
}

void UIFirstCharSelectPopup::InitComponent() {
  // The model stays hidden behind the selection until LoadChar switches it on for a chosen
  // heroine.
  RenderTargetChar::Instance().object().SwitchOn(false);
  SoundManager::Instance().PlayUISnd(kSelectionSound);
}

// ---- The heroine

void UIFirstCharSelectPopup::OnClick_CharSeleteBtn(int tableid) {
  PlayAnimtion(kToInfo);
  SoundManager::Instance().PlayUISnd(kInfoSound);
  Show(tableid);
}

void UIFirstCharSelectPopup::OnClick_CancleBtn() {
  PlayAnimtion(kToSelection);
  SoundManager::Instance().PlayUISnd(kSelectionSound);
  Renewal(true);
}

// The id must be stored first, because LoadChar and Renewal both read it instead of taking a
// parameter.
void UIFirstCharSelectPopup::Show(int tableid) {
  _chartableid = tableid;
  LoadChar();
  Renewal(true);
}

void UIFirstCharSelectPopup::LoadChar() {
  // The previous heroine's line is cut off first, so quick steps with the arrows don't let two
  // voices overlap.
  SoundManager::Instance().StopVoice();
  VoiceMgr::Instance().PlayChar(eVOICECHAR::PlayStageSel, _chartableid);
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(_chartableid);
  if (!row) return;
  RenderTargetChar& view = RenderTargetChar::Instance();
  // The order matters: the model is set up for the new id before it gets the initial weapon from
  // her table row, and the pose is played on the finished model.
  view.object().SwitchOn(true);
  view.InitRenderTargetChar(_chartableid, -1, false, eCharacterType::Character);
  view.SetWeaponAttachTableData(row->InitWeapon, false, false);
  PlaySelected();
  view.ShowAttachedObject(true);
}

void UIFirstCharSelectPopup::PlaySelected() {
  if (LobbyPlayer* heroine = RenderTargetChar::Instance().RenderPlayer())
    heroine->PlayAni(eAnimation::Lobby_Selete, 0, eFaceAnimation::Selete, 0);
}

void UIFirstCharSelectPopup::OnClick_CharBtn() {
  const LobbyPlayer* heroine = RenderTargetChar::Instance().RenderPlayer();
  // A click during the selection pose is ignored, so repeated clicks don't restart the pose and
  // the voice line over and over.
  if (!heroine || heroine->aniEvent()->curAniType() == eAnimation::Lobby_Selete) return;
  PlaySelected();
  SoundManager::Instance().StopVoice();
  VoiceMgr::Instance().PlayChar(eVOICECHAR::PlayStageSel, _chartableid);
}

void UIFirstCharSelectPopup::OnClick_CvPlayBtn() {
  SoundManager::Instance().StopVoice();
  VoiceMgr::Instance().PlayChar(eVOICECHAR::FirstGreetings, _chartableid);
}

void UIFirstCharSelectPopup::Renewal(bool bChildren) {
  // Her other texts lie at fixed distances from the id of her name. A name with id 12 has its
  // voice actor at 300012, its illustrator at 400012 and its description at 600012.
  enum { kVoiceActor = 300'000, kIllustrator = 400'000, kDescription = 600'000 };  // from her name's text
  Base::Renewal(bChildren);
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(_chartableid);
  if (!row) return;
  FLocalizeString::SetLabel(kNameLabel, row->Name);
  FLocalizeString::SetLabel(kCvLabel, row->Name + kVoiceActor);
  FLocalizeString::SetLabel(kIllustLabel, row->Name + kIllustrator);
  // The button for her greeting appears only when the voice bundle is loaded.
  kCvPlayBtn.Show(AssetBundleMgr::Instance().IsLoadedAssetBundle("voicechar01"));
  // Add appends to the text area, so without the Clear the descriptions of heroines seen earlier
  // would pile up.
  kTextArea->Clear();
  kTextArea->Add(Text(row->Name + kDescription));

  // The raw table values are scaled by the rate at index 1, and the cast drops the fraction: a
  // value of 101 at a rate of 1.5 shows as 151.
  const float rate = Tables::Config().CharGradeStatRate[1];
  const int values[] = {row->HP, row->ATK, row->DEF, row->CRI};
  // The label ids count up from STAT_HP, so the order of the values must match the order of those
  // ids. The smaller of the two sizes is the limit, so a scene with fewer than four units is
  // filled as far as it goes.
  for (std::size_t i = 0; i < std::min(std::size(values), kStatusUnit.size()); ++i)
    kStatusUnit[i]->InitStatusUnit(+eTEXTID::STAT_HP + static_cast<int>(i),
                                   static_cast<int>(static_cast<float>(values[i]) * rate));
}

// ---- The choice

void UIFirstCharSelectPopup::OnClick_OKBtn() {
  constexpr int kTakeHer = 3124;
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(_chartableid);
  if (row)
    MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kTakeHer, {Text(row->Name)}), eTEXTID::YES, eTEXTID::NO,
                      Bound(this, &UIFirstCharSelectPopup::OnMsg_CharSelect));
}

void UIFirstCharSelectPopup::OnMsg_CharSelect() {
  // She came already when only the start of the stage failed.
  if (GameInfo::Instance().GetCharDataByTableID(_chartableid)) return OnSuccessCharSelect(0, nullptr);
  // The other branch skips this request for a heroine the player already owns and goes straight to
  // the start of the stage, with result 0 standing in for the reply.
  GameInfo::Instance().Send_ReqAddCharacter(_chartableid, Bound(this, &UIFirstCharSelectPopup::OnSuccessCharSelect));
}

void UIFirstCharSelectPopup::OnSuccessCharSelect(int result, const PktMsgType*) {
  GameInfo& info = GameInfo::Instance();
  const auto heroine = info.GetCharDataByTableID(_chartableid);
  // The stage request needs the CUID of the owned character, not her table id. She must therefore
  // be in the player's data by now, and a good result alone isn't enough.
  if (result != 0 || !heroine) return;
  info.Send_ReqStageStart(UIValue::Instance().GetValueOr(UIValue::EParamType::StageID, -1), heroine->CUID, 0,
                          Bound(this, &UIFirstCharSelectPopup::OnSuccessStageStart));
}

void UIFirstCharSelectPopup::OnSuccessStageStart(int result, const PktMsgType*) {
  const GameTable::Stage::Param* stage =
      Tables::Game().FindStage(UIValue::Instance().GetValueOr(UIValue::EParamType::StageID, -1));
  if (result != 0 || !stage) return;
  GameInfo& info = GameInfo::Instance();
  // Without the server flag the box limit is drawn here from the stage's own drop range; with it,
  // the value is left alone.
  if (!info.netFlag()) info.MaxNormalBoxCount = Random::Whole(stage->N_DropMinCnt, stage->N_DropMaxCnt + 1);
  // The popup goes away before play continues, which also hides the cursor and destroys the render
  // target through OnDisabled.
  SetUIActive(false, false);
  // A paused opening goes on from where OnEnabled stopped it. With no director, the stage is told
  // directly that the choice is made, or it would go on waiting.
  if (mDirector)
    mDirector->Resume();
  else if (auto* world = dynamic_cast<WorldStage*>(World::Current()))
    world->OnEndTutorialCharSelect();  // there was no opening
}
