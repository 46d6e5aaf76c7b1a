#pragma once
#include <string_view>

class FComponent;

// The lobby around its cut scenes: its screens and its music go, and come back. In the lobby's scene only.
namespace LobbyCurtain {
void Close();  // hides all open screens and stops the music
void Open();
void PlayMusic();
void ShowCursor();

FComponent* Show(std::string_view screen, bool animated);  // none if there is no such screen
void Hide(std::string_view screen, bool animated);
bool IsOpen(std::string_view screen);
void Refresh(std::string_view screen);  // if it is open
void Reopen(std::string_view screen);   // the same, from its beginning
void RefreshCharacter();                // her panel, if the lobby shows it
}  // namespace LobbyCurtain
