#pragma once
#include <string>

class Engine;

// Plays the client with mouse and keys, as fast as the machine goes: a new player chooses a heroine, wins the first
// fight and takes the lessons in the lobby; then, as whoever has an account, leaves the game from there.
// `told` says in one sentence what happened. False if there was no way on.
bool PlayByItself(Engine& engine, std::string& told);
