#pragma once
#include <cstdlib>

// The language of pictures that people look at: LANGUAGE=JPN asks for another than English.
inline eLANGUAGE GalleryLanguage() {
  eLANGUAGE language = eLANGUAGE::ENG;
  const char* wanted = std::getenv("GALLERY") ? std::getenv("LANGUAGE") : nullptr;
  if (wanted) FromName(wanted, language);
  return language;
}
