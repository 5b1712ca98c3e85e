#pragma once
#include "data/DrovikRoot.h"

namespace kestrun::DrovikVisitor {

// Searches the content, for tools: calls the callback once for the record, and for each record that it contains or
// refers to, directly or through others. Rows of a missing database are left out.
void VisitAllObjects(ProtoItem& record, const std::function<void(ProtoItem&)>& callback);

}  // namespace kestrun::DrovikVisitor
