/*
 * Holds the one shared Links, which the first call makes.
 */
#include "game/data/Links.h"

Links& GameLinks() {
  static Links links;
  return links;
}
