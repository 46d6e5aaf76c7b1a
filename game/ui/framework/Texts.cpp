/*
 * Looks up the text, fills it in and shows it as a toast.
 */
#include "game/ui/framework/Texts.h"

#include "game/ui/framework/MessageToastPopup.h"

void Toast(int id, const TextArguments& arguments) {
  MessageToastPopup::Show(Text(id, arguments));
}
