/*
 * Fills the book's page for one monster. InitComponent looks up the row of the shown ID and
 * prepares the figure for the render target, and Renewal then writes the texts from that row.
 * Renewal relies on the row that InitComponent stored, so InitComponent has to run first for each
 * monster shown. The view button hands the picture on to CharViewer.
 */
#include "game/data/GameClientTable_Books.h"
#include "game/data/Tables.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/inventory/book/BookPage.h"

// A monster that the player has met, and what is known about it.
class UIBookMonsterInfoPopup : public BookEntryPage {
  CLASS(UIBookMonsterInfoPopup, BookEntryPage)
 public:
  Part<TextureView> kMonsterTex;
  Part<TextLabel> kTypeLabel;

  void OnClick_CvPlayBtn() {}  // monsters have no voices
  void OnClick_ViewBtn();

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  eBookGroup Group() const override { return eBookGroup::Monster; }

  const GameClientTable::BookMonster::Param* _monstertabledata = nullptr;
};
DESCRIBE(UIBookMonsterInfoPopup, kMonsterTex, kTypeLabel)
OPERATIONS(UIBookMonsterInfoPopup, OnClick_CvPlayBtn, OnClick_ViewBtn)
REGISTER_CLASS(UIBookMonsterInfoPopup)

void UIBookMonsterInfoPopup::InitComponent() {
  _monstertabledata = Tables::Client().FindBookMonster(ShownID());
  DrawHeroines();
  RenderTargetChar::Instance().InitRenderTargetFigure(ShownID(), eCharacterType::Figure);
  ShowNumber();
}

void UIBookMonsterInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_monstertabledata) return;
  ShowWords(_monstertabledata->Name, {1000, 2000, 3000, 4000});
  // The monster's type is an offset from the first type text: type 2 takes the text two IDs after
  // MON_TYPE_TEXT_START, so the texts must stay in the order of the types.
  FLocalizeString::SetLabel(kTypeLabel, +eTEXTID::MON_TYPE_TEXT_START + _monstertabledata->MonType);
}

void UIBookMonsterInfoPopup::OnClick_ViewBtn() {
  if (!bClose() && !IsMoving(kMonsterTex))
    CharViewer::ShowCharPopup(object().name, kMonsterTex->object(), kMonsterTex->object().parent());
}
