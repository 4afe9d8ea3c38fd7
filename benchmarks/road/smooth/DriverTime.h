#pragma once

// Milliseconds of this thread's processor time that the software renderer has taken so far, in place of a
// graphics card. Sending it pixels counts as the program's own.
double driverMilliseconds();

double threadMilliseconds();  // all of this thread's processor time
