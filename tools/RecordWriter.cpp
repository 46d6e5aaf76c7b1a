/*
 * Wraps the JSON writer so that each record or list is closed as soon as its callback returns.
 * Named forms write the name and then hand over to the unnamed ones.
 */
#include "tools/RecordWriter.h"

#include <algorithm>

void RecordWriter::Record(const Part& members) {
  json_.BeginRecord();
  members();
  json_.End();
}
void RecordWriter::Record(std::string_view name, const Part& members) {
  json_.Name(name);
  Record(members);
}

void RecordWriter::List(const Part& entries) {
  json_.BeginList();
  entries();
  json_.End();
}
void RecordWriter::List(std::string_view name, const Part& entries) {
  json_.Name(name);
  List(entries);
}

void RecordWriter::Component(std::string_view className, const Part& fields) {
  Record([&] {
    Member("class", className);
    // Calling an empty std::function throws, and components without fields pass one.
    if (fields) fields();
  });
}

void RecordWriter::CopyAll(Json list) {
  for (std::size_t i = 0; i < list.size(); ++i) Entry(list[i]);
}

// Keeps the order of the record and leaves out the names in but.
void RecordWriter::CopyMembers(Json record, std::initializer_list<std::string_view> but) {
  for (std::size_t i = 0; i < record.size(); ++i)
    if (std::ranges::find(but, record.NameAt(i)) == but.end()) Member(record.NameAt(i), record[i]);
}
