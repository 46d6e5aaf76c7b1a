#pragma once
#include <vector>

#include "game/data/GameClientTable.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/Screen.h"

// A list of the book's entries. What was looked at is new no more when it closes.
class BookList : public FComponent {
  CLASS(BookList, FComponent)
 public:
  Part<TextLabel> kOwnedLabel, kTotalLabel;

  void OnClick_BackBtn() { OnClickClose(); }
  void OnClickClose() override;
};
DESCRIBE(BookList, kOwnedLabel, kTotalLabel)
OPERATIONS(BookList, OnClick_BackBtn)

// A page of the collection book: UIValue names what it shows. Arrows lead round all that the account has registered.
// Whatever view the page lets draw ends with it.
class BookPage : public FComponent {
  CLASS(BookPage, FComponent)
 public:
  Part<TextLabel> kNameLabel, kVoiceLabel, kArtLabel, kTalkLabel;
  Part<ScrollText> kDescText;
  Part<PushButton> kArrow_LBtn, kArrow_RBtn;

  void OnClick_Arrow_LBtn() { Step(-1); }
  void OnClick_Arrow_RBtn() { Step(1); }
  void OnClick_BackBtn() { OnClickClose(); }

  void OnDisabled() override;

 protected:
  // The texts about a thing have the number of its name and more.
  struct Words {
    int voice, art, talk, text;
  };
  static int ShownID();
  void ShowWords(int name, const Words& more);
  void ShowText(int text);
  void ShowArrows(bool show);
  void ShowPage(int id);  // in place
  void DrawHeroines();    // the view of heroines and monsters goes on
  bool IsMoving(const Part<TextureView>& picture) const;
  virtual void Step(int direction) = 0;

 private:
  bool _viewWasOff = false;
};
DESCRIBE(BookPage, kNameLabel, kVoiceLabel, kArtLabel, kTalkLabel, kDescText, kArrow_LBtn, kArrow_RBtn)
OPERATIONS(BookPage, OnClick_Arrow_LBtn, OnClick_Arrow_RBtn, OnClick_BackBtn)

// That of a weapon, a supporter or a monster. Whatever the arrows lead to is new no more.
class BookEntryPage : public BookPage {
  CLASS(BookEntryPage, BookPage)
 public:
  Part<TextLabel> kNumberLabel;

  void OnEnabled() override;
  void OnClickClose() override;

 protected:
  virtual eBookGroup Group() const = 0;
  void ShowNumber();
  void Step(int direction) override;

 private:
  std::vector<const GameClientTable::Book::Param*> _havebooklist;  // what the account has registered
  int _nowIndex = 0;
};
DESCRIBE(BookEntryPage, kNumberLabel)
