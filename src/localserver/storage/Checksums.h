#pragma once
#include <string>

struct sqlite3;

/// A save holds a checksum of each of its rows, so that damage to the file is noticed. Triggers write them:
/// whoever changes a row needn't think of it.

/// What isn't as it was written: the first such row or SQLite's complaint; empty for a sound file, and for
/// one from before there were checksums.
std::string damageOf(sqlite3* connection);

/// From now on all changes on the connection bring their checksums. Rows that have none yet get theirs. False
/// when the file can't be written.
bool keepChecksums(sqlite3* connection);
