#pragma once

// What the pieces of the co-op result have in common.

#include "game/server/records/MultiRecords.h"

#include <span>

namespace orvane {

class Node;

// All who share the highest contribution, in their order; everybody when nobody has any.
std::vector<api::MultiResultMember> MostValuableOf(std::span<const api::MultiResultMember> members);

bool IsThePlayer(const api::MultiResultMember& member);

// The icon of the member's character. The place stays empty for a character that the master data lacks.
void ShowMemberIcon(Node& place, const api::MultiResultMember& member);

} // namespace orvane
