#pragma once

struct MailEntry;
namespace engine {
class Node;
}

/// Counts down in a label until the mail expires.
void showTimeLeft(engine::Node& label, const MailEntry& mail);
