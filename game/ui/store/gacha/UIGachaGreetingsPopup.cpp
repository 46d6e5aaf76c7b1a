/*
 * Shows the picture, the name and the greeting of the card that the cut scene has just brought,
 * with the greeting written out through FLabelTextShow. InitComponent fills the popup from
 * ShownReward(). A tap on the button first finishes the running text, and only a tap after that
 * moves the cut scene on.
 */
#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/store/gacha/ShownReward.h"

// A new card greets the player.
class UIGachaGreetingsPopup : public FComponent {
  CLASS(UIGachaGreetingsPopup, FComponent)
 public:
  Part<SceneObject> kCardRoot;
  Part<TextureView> kCardTex, kfx_CardTex;
  Part<TextLabel> kNameLabel, kTextLabel;
  Part<FLabelTextShow> kLabelTextShow;

  void OnClick_NextBtn();

  void InitComponent() override;
  bool IsBackButton() const override { return false; }
};
DESCRIBE(UIGachaGreetingsPopup, kCardRoot, kCardTex, kfx_CardTex, kNameLabel, kTextLabel, kLabelTextShow)
OPERATIONS(UIGachaGreetingsPopup, OnClick_NextBtn)
REGISTER_CLASS(UIGachaGreetingsPopup)

void UIGachaGreetingsPopup::InitComponent() {
  const RewardData* reward = ShownReward();
  // The reward is looked up by UID, that is, as the card the player owns and not as a row of the
  // card table. If there is none, the popup is left as it was.
  const auto card = reward ? GameInfo::Instance().GetCardData(reward->UID) : nullptr;
  if (!card || !card->TableData) return;
  kCardTex->texture = kfx_CardTex->texture = CardPicture(*card);
  FLocalizeString::SetLabel(kNameLabel, card->TableData->Name);
  FLocalizeString::SetLabel(kTextLabel, "");
  kLabelTextShow->SetText(Text(card->TableData->Greetings), true);
}

void UIGachaGreetingsPopup::OnClick_NextBtn() {
  // While the text still runs, the tap is spent on ending it, so a greeting can't be skipped
  // before it has been seen in full.
  if (kLabelTextShow->TextScroll()) return kLabelTextShow->EndScroll();
  DirectorUIManager::Instance().NextGachaNewCardGreeings();
}
