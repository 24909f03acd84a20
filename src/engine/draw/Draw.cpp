/*
 * Adds the components and assets of the drawing code to the registry of types that it is given.
 */
#include "engine/draw/Draw.h"

#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/BoxView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/arena/LabelView.h"
#include "engine/draw/arena/LineView.h"
#include "engine/draw/ground/DriftView.h"
#include "engine/draw/ground/GroundView.h"
#include "engine/draw/ground/MeshView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Types.h"

void RegisterDraw(Types& types) {
    types.Add<ArenaView>();
    types.Add<GroundView>();
    types.Add<BoxView>();
    // GroundLook and Thicket have no include named after them; they come in with the other
    // headers. A new visible type needs its own line in this list.
    types.Add<GroundLook>();
    types.Add<Thicket>();
    types.Add<MeshView>();
    types.Add<DriftView>();
    types.Add<Model>();
    types.Add<ModelView>();
    types.Add<Icon>();
    types.Add<IconView>();
    types.Add<LabelView>();
    types.Add<LineView>();
    types.Add<ParticleView>();
}
