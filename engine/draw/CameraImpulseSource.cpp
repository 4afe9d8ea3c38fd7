// Makes the class known to templates.
#include "engine/draw/CameraImpulseSource.h"
