/*
 * Opens stories and pictures at the press of a key, without playing up to them. A key leads to a
 * group number from the fields set in the scene; the number goes into UIValue, ScenarioMgr opens
 * the group, and only then is the player's screen switched on, so that it finds both ready.
 * OnCreated sets up the game and the language beforehand. Apart from the keys, each frame moves a
 * bar with the strength of the sound.
 */
#include <algorithm>

#include "engine/audio/SoundSource.h"
#include "engine/input/Input.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/ui/PictureSprite.h"
#include "engine/ui/TextureView.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/FLocalizeText.h"
#include "game/ui/framework/Screen.h"

// Where developers listen to stories: F1 plays a talk, F2 a story, F3 the favour scene of a card or a heroine, F4 shows
// a favour picture, P a sound with its strength.
class StoryTest : public Component {
  CLASS(StoryTest, Component)
 public:
  // Set by the scene
  Part<FComponent> bookCardCinema, stroyPopup, uIStoryCommunicationPopup;  // the three players
  // The first number is tried as a card and then as the scenario group of a heroine.
  int kCardIdx = 1, kScenarioGroupID = 1, kScenarioCommunicationGroupID = 1;
  Part<SceneObject> kVolumes;  // with a sprite that grows and shrinks
  Part<SoundSource> kAudioSource;
  // A factor for the strength, not the limit of the bar: 0.2 gives 60, while 0.5 gives 150 and is
  // cut to 100.
  float maxHeight = 300;
  Part<TextureView> circleEff;  // covers the screen around an opening
  Part<TextureView> textTex;
  Part<PictureSprite> image;
  bool kJpnTalk = false;

  void ChangeLanguage(eLANGUAGE language);
  void OnCreated() override;
  void OnFrame() override;

 private:
  using Param = UIValue::EParamType;
  void ShowFavourScene();
  void Tell(int group, const Part<FComponent>& player);
  void ShowFavourPicture();
  void ShowVolume();

  const GameTable::Card::Param* _cardtabledata = nullptr;
  // Owns the copy that textTex shows, so it must live as long as the picture is on screen.
  std::unique_ptr<Texture> copied_;
};
DESCRIBE(StoryTest, bookCardCinema, stroyPopup, uIStoryCommunicationPopup, kCardIdx, kScenarioGroupID,
         kScenarioCommunicationGroupID, kVolumes, kAudioSource, maxHeight, circleEff, textTex, image, kJpnTalk)
OPERATIONS(StoryTest, ChangeLanguage)
REGISTER_CLASS(StoryTest)

void StoryTest::OnCreated() {
  GameInfo::Instance().DoInitGame(false);
  ChangeLanguage(kJpnTalk ? eLANGUAGE::JPN : eLANGUAGE::KOR);
  if (!circleEff) return;
  circleEff->SetSize(1280, 720);
  if (!circleEff->material) circleEff->SetShader("Quorven/Circle");
  circleEff->material->Set("_Hardness", 10.0f);
}

void StoryTest::ChangeLanguage(eLANGUAGE language) {
  FLocalizeString::Instance().InitLocalize(language);
  FLocalizeString::SaveLanguage();
  // Labels already in the scene would keep their old text, so they are told to fetch it again.
  if (const SceneObject* root = Scenes::ObjectNamed("UIRoot"))
    for (FLocalizeLabel* label : root->BelowAll<FLocalizeLabel>(true)) label->OnLocalize();
}

void StoryTest::OnFrame() {
  // Turns 3 into F3 by counting on from F1, which needs the key codes to follow one another.
  auto pressed = [](int number) { return Input::WentDown(Key::kF1 + number - 1); };
  // Leaves at once, so other keys and the volume bar are passed over in this frame.
  if (pressed(3)) return ShowFavourScene();
  if (pressed(2)) Tell(kScenarioGroupID, stroyPopup);
  if (pressed(1)) Tell(kScenarioCommunicationGroupID, uIStoryCommunicationPopup);
  if (Input::WentDown('p')) kAudioSource->Play();
  if (pressed(4)) ShowFavourPicture();
  ShowVolume();
}

void StoryTest::ShowFavourScene() {
  UIValue& values = UIValue::Instance();
  auto put = [&](int group, const std::string& picture, const std::string& sprite) {
    values.SetValue(Param::ScenarioGroupID, group);
    values.SetValue(Param::ScenarioFavorBGStr, picture);
    values.SetValue(Param::ScenarioFavorBGSprite, sprite);
    ScenarioMgr::Instance().Open(group);
    bookCardCinema->SetUIActive(true, true);
  };
  _cardtabledata = Tables::Game().FindCard(kCardIdx);
  if (_cardtabledata)
    return put(_cardtabledata->ScenarioGroupID, _cardtabledata->Icon + "_0", _cardtabledata->SpriteIcon);
  // Compares the scenario group, not a heroine's own number. The first match is taken, and without
  // one nothing opens.
  for (const GameTable::Character::Param& row : Tables::Game().Characters)
    if (row.ScenarioGroupID == kCardIdx) return put(row.ScenarioGroupID, row.Icon, row.SpriteIcon);
}

// A story is a talk, a story or a favour scene by its first row.
void StoryTest::Tell(int group, const Part<FComponent>& player) {
  constexpr float kFavourScene = 2;
  UIValue::Instance().SetValue(Param::StroyID, group);
  ScenarioMgr::Instance().Open(group);
  // The first row can be read only once the group is open. If it marks a favour scene,
  // bookCardCinema replaces the player passed in; without a row the given player is used.
  const ScenarioParam* first = ScenarioMgr::Instance().GetScenarioParam(0);
  (first && first->Pos == kFavourScene ? bookCardCinema : player)->SetUIActive(true, true);
}

void StoryTest::ShowFavourPicture() {
  const auto parts = ResourceMgr::Instance().LoadFromAssetBundleWithSubObject("favor", "Favor/card.png");
  // Takes the third object of the bundle. If there are fewer, or it isn't a sprite, the old
  // picture stays.
  auto* sprite = parts.size() > 2 ? dynamic_cast<Sprite*>(parts[2]) : nullptr;
  if (!sprite) return;
  image->picture = sprite;
  copied_ = Utility::ConvertSpriteToTexture(*sprite);
  textTex->texture = copied_.get();
}

void StoryTest::ShowVolume() {
  auto* sprite = kVolumes->Below<AtlasSprite>();
  if (!sprite) return;
  SoundSource::Bins strengths{};
  kAudioSource->Spectrum(strengths);
  // Follows a single band of the spectrum.
  const float goal = std::clamp(strengths[1] * maxHeight, 0.f, 100.f);
  // Covers a twentieth of the gap in each frame, cut to whole units: a gap of 100 moves the bar by
  // 5, while one below 20 no longer moves it.
  sprite->height += static_cast<int>((goal - static_cast<float>(sprite->height)) * 0.05f);
}
