#pragma once
#include <sys/wait.h>
#include <unistd.h>

#include <functional>
#include <string>

/// Does something in a copy of the whole game, which then is gone, and answers what came of it. Only for
/// games without threads or sockets.
inline std::string inACopy(const std::function<std::string()>& deed) {
    int ends[2];
    if (pipe(ends) != 0) return "no pipe";
    std::fflush(nullptr);
    const pid_t copy = _Fork();  // without what `fork` does for threads
    if (copy == 0) {
        close(ends[0]);
        const std::string outcome = deed();
        for (std::size_t sent = 0; sent < outcome.size();) {
            const ssize_t now = write(ends[1], outcome.data() + sent, outcome.size() - sent);
            if (now <= 0) break;
            sent += static_cast<std::size_t>(now);
        }
        _exit(0);
    }
    close(ends[1]);
    std::string outcome;
    char part[4096];
    for (ssize_t size = 0; (size = read(ends[0], part, sizeof part)) > 0;)
        outcome.append(part, static_cast<std::size_t>(size));
    close(ends[0]);
    int status = 0;
    waitpid(copy, &status, 0);
    return status == 0 ? outcome : "it crashed";
}
