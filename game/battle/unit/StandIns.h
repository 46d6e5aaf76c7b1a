#pragma once
// The spike's stand-ins for classes of other Parts that Unit owns.
class Unit2ndStatsTable {};
class UnitBuffStats {};
