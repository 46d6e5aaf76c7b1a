#pragma once

class Enemy;

// An enemy that belongs to no wave, with the one that it brings along; none without its row or its template. It is in
// no list yet. A boss announces itself.
Enemy* MakeLoneEnemy(int tableId);
