#include "engine/effects/Figure.h"

#include "engine/ComponentType.h"

static const Registered<Figure> registeredFigure;
