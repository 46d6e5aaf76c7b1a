#pragma once
#include <functional>
#include <vector>

#include "game/data/SheetKeys.h"

// A sheet of a table class. DECLARE_SHEET(Stages, Stage) declares
//   Stages, the rows (of class Stage::Param) in the order of the data,
//   FindStage by key, the first row whose first field is KeyValue,
//   FindStage by a test on a row, the first that passes, and
//   FindAllStage, every row that passes.
// The row class stands behind the table class; a .cpp that sees both defines the look-ups (TableLookup.h).
#define DECLARE_SHEET(SHEET, ROW)                                                                         \
 public:                                                                                                  \
  struct ROW {                                                                                            \
    struct Param;                                                                                         \
  };                                                                                                      \
  std::vector<ROW::Param> SHEET;                                                                          \
  const ROW::Param* Find##ROW(int KeyValue) const;                                                        \
  const ROW::Param* Find##ROW(const std::function<bool(const ROW::Param&)>& match) const;                 \
  std::vector<const ROW::Param*> FindAll##ROW(const std::function<bool(const ROW::Param&)>& match) const; \
                                                                                                          \
 private:                                                                                                 \
  SheetKeys SHEET##Keys_;
