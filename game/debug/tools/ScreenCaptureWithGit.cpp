/*
 * Runs "git rev-parse HEAD" as a child process and returns its trimmed output.
 */
#include "game/debug/tools/ScreenCaptureWithGit.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Text.h"

std::string ScreenCaptureWithGit::GetGitCommitHash() {
    int output[2];
    // O_CLOEXEC keeps the pipe's own ends out of the child; the copy made on its standard output
    // stays open.
    if (pipe2(output, O_CLOEXEC) != 0) return "";
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
    char program[] = "git", command[] = "rev-parse", revision[] = "HEAD";
    char* const arguments[] = {program, command, revision, nullptr};
    pid_t process = 0;
    const bool isStarted = posix_spawnp(&process, program, &files, nullptr, arguments, environ) == 0;
    posix_spawn_file_actions_destroy(&files);
    // Without this the read loop would never meet the end of the output.
    close(output[1]);

    std::string text;
    char piece[128];
    for (ssize_t length; (length = read(output[0], piece, sizeof piece)) > 0;) text.append(piece, length);
    close(output[0]);
    // Stays 1 if git didn't start, which gives "".
    int status = 1;
    if (isStarted) waitpid(process, &status, 0);
    return status == 0 ? std::string(engine::trim(text)) : "";
}
