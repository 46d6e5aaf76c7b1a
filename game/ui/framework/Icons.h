#pragma once
#include <string>

#include "engine/object/Object.h"

class AtlasSprite;
class Texture;

// The pictures and signs of things and heroines, the same on every screen.

Texture* LoadIcon(const std::string& path);  // below "Icon/"; none for a missing one

void ShowGrade(const Part<AtlasSprite>& sprite, int grade);  // of a weapon, a gem or a supporter
void ShowWake(const Part<AtlasSprite>& sprite, int wake);    // none before the first awakening
void ShowCharGrade(const Part<AtlasSprite>& sprite, int grade);

std::string FacilitySign(const std::string& effectType);  // a sprite; "" for an unknown facility
