"""The music of the game. Each function is one track; TRACKS gives the file names.

The signature is the call of the river, D F# G A and the sigh B flat to A: the menu sings it whole,
the other tracks remember it."""
from score import *

# ---- The river's song: call, answer, call from further away, homecoming
RIVER = tune("""D4:1.5 F#4:.5 G4:1 A4 | Bb4:.5 A4:2.5 -:1 | G4:1 A4:.5 G4 F#4:1 Eb4 | D4:3 -:1 |
                A4:1.5 Bb4:.5 C5:1 D5 | C5:.5 Bb4 A4:2 -:1 | Bb4:.5 A4 G4:1 F#4:.5 G4 Eb4:1 | D4:3 -:1""")
RIVER_CHORDS = chords("D:4 | D5 | Gm:2 D | D5:4 | D5:2 Gm | D5:4 | Gm:2 Cm | D:4")
CALL = bars(RIVER, 1, 2)
# The far bank: the same water heard from G
FAR_BANK = tune("""D5:2 C5:1 Bb4 | C5:.5 Bb4 A4 G4 Bb4:1.5 -:.5 | A4:1 Bb4:.5 C5 D5:1.5 Eb5:.5 | D5:3 -:1 |
                   Eb5:1.5 D5:.5 C5:1 Bb4 | C5:.5 Bb4 A4:1 G4:1.5 -:.5 | F#4:1 G4:.5 A4 Bb4:1 A4:.5 G4 | A4:3 -:1""")
FAR_BANK_CHORDS = chords("Gm:4 | Cm:2 Gm | Gm:4 | Gm | Cm | Cm:2 Gm | D:4 | D5")


def menu():
    p = Piece(64, seed=11)
    harp = p.part(HARP, -1.5, pan=-.2, hall=60)
    pipe = p.part(PIPE, 0, pan=.25, hall=75)
    reed = p.part(REED, -1, pan=.45, hall=80)
    strings = p.part(STRINGS, -8, pan=.1, hall=85)
    drone = p.part(DRONE, -13, hall=70)
    drum = p.part(DRUMS, -13, pan=-.1, hall=85)

    p.section(2, "dawn")
    drone.hold(chords("D5:8", 8), 50, strings="02")
    harp.strum("D5", at=4, strength=66, strings="0134")
    p.section(8, "song, harp alone", slowing=.06)
    harp.play(RIVER, 70)
    harp.pluck(RIVER_CHORDS, "0...1... 0..1....", 50)
    drone.hold(chords("D5:16 | D5", 16), 46)
    p.section(8, "song, pipe")
    pipe.play(adorned(octave(RIVER, 1), HIJAZ), 80)
    harp.pluck(RIVER_CHORDS, "02343432 02354532", 48)
    strings.hold(RIVER_CHORDS, 50, strings="02")
    drum.beat("D.......", "....d...", times=4)
    p.section(8, "far bank, pipe and reed", slowing=.1)
    reed.play(bars(FAR_BANK, 1, 4), 76)
    pipe.play(bars(FAR_BANK, 5, 8), 82, at=16)
    harp.pluck(FAR_BANK_CHORDS, "0.3.4.3. 0.3.5.43", 46)
    strings.hold(FAR_BANK_CHORDS, 54, strings="024")
    p.section(6, "dusk", slowing=.12)
    harp.play(CALL, 80)
    pipe.play(octave(tune("-:3 A4:1 | Bb4:.5 A4 G4:1 F#4 Eb4 | D4:3 -:1"), 1), 66, at=8)
    harp.strum("D", at=16, strength=54, strings="012345")
    drone.hold(chords("D5:16", 16), 44)
    return p


# ---- The city: a working song. Lines end high when the overseer listens, low when he has gone
WORK = tune("""A4:1 Bb4:.5 A4 G4:1 F#4 | G4:.5 A4 G4 F#4 D4:1 - | A4 Bb4:.5 A4 G4 A4 C5:1 | Bb4:.5 G4 A4:2 -:1 |
               D5:1 C5:.5 D5 Bb4:1 C5:.5 Bb4 | A4 Bb4 A4 G4 A4:1 - | G4:.5 A4 Bb4 A4 G4 F#4 Eb4:1 | D4:3 -:1""")
WORK_CHORDS = chords("D:4 | Gm:2 D | D Cm | D:4 | Gm | D | Gm:2 Cm | D:4")
WORK_HIGH = bars(WORK, 1, 6) + tune("G4:.5 A4 Bb4 C5 D5 C5 Bb4:1 | A4:3 -:1")
WORK_HIGH_CHORDS = bars(WORK_CHORDS, 1, 6) + chords("Gm:4 | D5")
SHADE = tune("""G4:2 A4:1 Bb4 | C5:1.5 Bb4:.5 A4:1 - | Bb4:2 C5:1 D5 | Eb5:1.5 D5:.5 C5:1 - |
                D5:1 C5:.5 Bb4 C5:1 Bb4:.5 A4 | Bb4:1 A4:.5 G4 A4:1 - | G4:.5 A4 Bb4:1 A4:.5 G4 F#4:1 | D4:3 -:1""")
SHADE_CHORDS = chords("Gm:4 | Cm:2 D | Gm:4 | Cm | Gm:2 Cm | Gm D | Gm D | D5:4")
HAMMERS = tune("D4:.5 D4 F#4 D4 G4 F#4 D4:1 | D4:.5 D4 F#4 D4 A4 G4 F#4:1")
WALK = ("D...t.t.d...t...", "D...t.t.d.t.t...")
WALK_BUSY = ("D..st.s.d..st.s.", "D..st.s.d.t.t.ss")


def city():
    p = Piece(92, seed=23)
    harp = p.part(HARP, -4, pan=-.3, hall=45)
    lute = p.part(LUTE, -7, pan=.35, hall=40)
    pipe = p.part(PIPE, 0, pan=.2, hall=60)
    reed = p.part(REED, -2, pan=-.15, hall=65)
    strings = p.part(STRINGS, -10, hall=80)
    drum = p.part(DRUMS, -9, pan=.05, hall=45)

    p.section(1, "the yard before sunrise")
    p.section(4, "harp sets the pace")
    harp.pluck(chords("D5:4 | D5 | D5 | D5"), "0.1.2.1. 0.1.4.1.", 62)
    drum.beat("................", "................", "D.......d.......", "D...t...d...t.t.", push=-8)
    p.section(8, "work song, pipe")
    pipe.play(octave(WORK_HIGH, 1), 78)
    harp.pluck(WORK_HIGH_CHORDS, "02343234 02345434", 52)
    drum.beat(*WALK, times=4)
    p.section(8, "work song goes home", slowing=.05)
    pipe.play(adorned(octave(WORK, 1), HIJAZ), 80)
    harp.pluck(WORK_CHORDS, "02343234 02345434", 54)
    lute.pluck(WORK_CHORDS, "..4...3.", 54)
    drum.beat(*WALK, times=3)
    drum.beat(WALK[0], "D.......", at=24)
    p.section(8, "in the shade, reed")
    reed.play(SHADE, 74)
    harp.pluck(SHADE_CHORDS, "0...4... 0..34.5.", 54)
    strings.hold(SHADE_CHORDS, 50, strings="24")
    p.section(8, "shade, with an answer from the roof")
    reed.play(bars(SHADE, 1, 4), 76)
    pipe.play(octave(bars(SHADE, 5, 8), 1), 74, at=16)
    harp.pluck(SHADE_CHORDS, "0.3.4.3. 0.3.5.43", 56)
    strings.hold(SHADE_CHORDS, 52, strings="24")
    drum.beat("D.......d.......", times=8, push=-8)
    p.section(8, "hammers: lute and harp in turn")
    for bar in (0, 4):
        lute.play(HAMMERS, 72, at=bar * 4)
        harp.play(octave(shifted(HAMMERS, 2, HIJAZ) if bar else HAMMERS, 1), 80, at=bar * 4 + 8)
    harp.pluck(chords("D5:4 | D5 | - | - | Gm | Gm | - | -"), "0...2...", 50)
    lute.pluck(chords("-:4 | - | D5 | D5 | - | - | Gm | D5"), "0...2...", 50)
    drum.beat(*WALK_BUSY, times=4)
    p.section(2, "noon: everybody rests")
    harp.strum("D5", strength=72)
    p.section(8, "the river's song over the roofs", slowing=.06)
    reed.play(RIVER, 72)
    harp.pluck(RIVER_CHORDS, "0.23.432 0.24.543", 52)
    strings.hold(RIVER_CHORDS, 52, strings="02")
    p.section(8, "work song, two voices")
    pipe.play(octave(WORK_HIGH, 1), 80)
    reed.play(shifted(WORK_HIGH, -2, HIJAZ), 62)
    harp.pluck(WORK_HIGH_CHORDS, "02343234 02345434", 54)
    lute.pluck(WORK_HIGH_CHORDS, "..4...3.", 54)
    drum.beat(*WALK_BUSY, times=4)
    p.section(8, "work song goes home", slowing=.05)
    pipe.play(octave(WORK, 1), 80)
    harp.pluck(WORK_CHORDS, "02343234 02345434", 54)
    strings.hold(WORK_CHORDS, 54, strings="24")
    drum.beat(*WALK, times=3)
    drum.beat("D...t.t.d.......", "D...............", at=24)
    p.section(8, "evening", slowing=.15)
    harp.play(bars(WORK, 1, 2), 80)
    harp.play(bars(WORK, 7, 8), 74, at=12)
    harp.pluck(chords("D5:4 | D5 | - | Gm:2 Cm | D5:4"), "0...1... 0..1....", 58)
    harp.strum("D", at=24, strength=52, strings="01234")
    return p


# ---- The land: a long road beside the water, in minor
ROAD = tune("""D4:2 F4:1 G4 | A4:3 -:1 | Bb4:1.5 A4:.5 G4:1 F4 | G4:3 -:1 |
               A4:1.5 Bb4:.5 C5:1 D5 | C5:.5 Bb4 A4:2 -:1 | G4:1 A4:.5 G4 F4:1 Eb4 | D4:3 -:1""")
ROAD_CHORDS = chords("Dm:4 | D5 | Gm:2 F | Cm:4 | F:2 Bb | F:4 | Gm:2 Eb | D5:4")
HILLS = tune("""D5:2 C5:1 D5 | Eb5 D5:.5 C5 Bb4:1 - | C5:2 Bb4:1 C5 | D5 C5:.5 Bb4 A4:1 - |
                Bb4:2 A4:1 G4 | A4:1.5 G4:.5 F4:1 - | G4 F4:.5 G4 Eb4:1 F4 | D4:3 -:1""")
HILLS_CHORDS = chords("Bb:4 | Eb | F | Dm | Gm | F | Cm:2 Eb | D5:4")
STEPS = ("D.......d.....t.", "D.....t.d.......")
ECHO = tune("-:2 A4:.5 Bb4 A4 G4")


def varnu():
    p = Piece(80, seed=37)
    reed = p.part(REED, 0, pan=.15, hall=70)
    pipe = p.part(PIPE, -3, pan=-.4, hall=90)
    harp = p.part(HARP, -5, pan=-.25, hall=55)
    strings = p.part(STRINGS, -7, pan=.1, hall=80)
    low = p.part(LOW_STRINGS, -5, pan=.2, hall=65)
    drum = p.part(DRUMS, -9, pan=-.05, hall=60)

    p.section(1, "stillness")
    p.section(4, "the road is empty")
    low.hold(chords("D5:16", 16), 54, strings="0")
    drum.beat("................", "................", *STEPS, push=-6)
    p.section(8, "road, reed")
    reed.play(ROAD, 76)
    low.hold(ROAD_CHORDS, 56, strings="0")
    harp.play(octave(ECHO, 1), 50, at=4)
    harp.play(octave(shifted(ECHO, -1, MINOR), 1), 50, at=12)
    drum.beat(*STEPS, times=4)
    p.section(8, "road, reed and strings", slowing=.06)
    reed.play(adorned(ROAD, MINOR, 3), 80)
    low.hold(ROAD_CHORDS, 58, strings="0")
    strings.hold(ROAD_CHORDS, 54, strings="24")
    harp.pluck(ROAD_CHORDS, "0.3.4.3. 0.3.5.43", 52)
    drum.beat(*STEPS, times=4)
    p.section(8, "hills, low strings sing")
    low.play(octave(HILLS, -1), 78)
    harp.pluck(HILLS_CHORDS, "02343432 02354532", 46)
    drum.beat("D...............", times=8)
    p.section(8, "hills, pipe far away", slowing=.08)
    pipe.play(octave(HILLS, 1), 72)
    strings.hold(HILLS_CHORDS, 56, strings="024")
    harp.pluck(HILLS_CHORDS, "0...4... 0..34.5.", 52)
    p.section(3, "rest at the well")
    harp.strum("Dm", strength=60)
    harp.play(octave(ECHO, 1), 76, at=4)
    p.section(8, "a boat passes: the river's song")
    reed.play(in_minor(RIVER), 70)
    low.hold(chords("D5:4 | D5 | Gm:2 Dm | D5:4 | D5:2 Gm | D5:4 | Gm:2 Cm | D5:4"), 54, strings="02")
    drum.beat("D.......d.......", times=8, push=-8)
    p.section(8, "road, all")
    reed.play(ROAD, 80)
    pipe.play(shifted(bars(ROAD, 5, 8), 2, MINOR), 64, at=16)
    low.hold(ROAD_CHORDS, 60, strings="0")
    strings.hold(ROAD_CHORDS, 56, strings="24")
    harp.pluck(ROAD_CHORDS, "02343432 02354532", 54)
    drum.beat("D...t.t.d.....t.", "D...t.t.d...t...", times=4)
    p.section(8, "road, thinning", slowing=.08)
    low.play(octave(bars(ROAD, 1, 4), -1), 70)
    reed.play(bars(ROAD, 5, 8), 70, at=16)
    harp.pluck(ROAD_CHORDS, "0...3... 0..43...", 50)
    drum.beat(*STEPS, times=3, push=-6)
    p.section(6, "dust settles", slowing=.15)
    low.hold(chords("D5:4 | D5 | Eb | D5 | - | -"), 50, strings="0")
    harp.play(octave(tune("A4:1 Bb4:.5 A4 G4:1 F4 | Eb4:1.5 F4:.5 G4:1 Eb4 | D4:3 -:1"), 1), 84, at=4)
    return p


# ---- The land from the boat: oars in six
ROWING = tune("""D4:1 A4:.5 A4:1 Bb4:.5 | A4:1 G4:.5 F#4:1 -:.5 | G4:1 A4:.5 Bb4:1 C5:.5 | A4:2.5 -:.5 |
                 D5:1 C5:.5 Bb4:1 A4:.5 | Bb4:1 A4:.5 G4:1 -:.5 | F#4:1 G4:.5 A4 G4 Eb4 | D4:2.5 -:.5""", 3)
ROWING_CHORDS = chords("D5:3 | D | Gm | D5 | Gm | Gm | D:1.5 Cm | D5:3", 3)
CURRENT = tune("""G4:1.5 Bb4 | D5:2.5 -:.5 | Eb5:1.5 C5 | D5:1 C5:.5 Bb4:1 -:.5 |
                  C5:1.5 Eb5 | D5 Bb4:1 -:.5 | A4:1 Bb4:.5 A4 G4 F#4 | A4:2.5 -:.5""", 3)
CURRENT_CHORDS = chords("Gm:3 | Gm | Cm | Gm | Cm | Gm | D | D5", 3)
# The river's song, broad as the water: two bars of three where it used to take one of four
BROAD_RIVER = tune("""D4:2 F#4:1 | G4:1.5 A4 | Bb4:.5 A4:2.5 | A4:2 -:1 |
                      G4 A4:.5 G4:1.5 | F#4 Eb4 | D4:3 | -:3 |
                      A4:2 Bb4:1 | C5:1.5 D5 | C5:.5 Bb4 A4:2 | A4:2 -:1 |
                      Bb4:.5 A4 G4:2 | F#4:1 G4:.5 Eb4:1.5 | D4:3 | -:3""", 3)
BROAD_CHORDS = chords("""D:3 | Gm | D5 | D5 | Gm | D:1.5 Cm | D5:3 | D5 |
                         D5 | Gm | D5 | D5 | Gm | D:1.5 Cm | D:3 | D5""", 3)
OARS = ("D.....d.t...", "D.....d.....")


def varnu2():
    p = Piece(84, bar=3, seed=41)
    reed = p.part(REED, 0, pan=-.15, hall=70)
    pipe = p.part(PIPE, -2, pan=.35, hall=85)
    harp = p.part(HARP, -3, pan=.2, hall=55)
    strings = p.part(STRINGS, -8, pan=-.1, hall=80)
    low = p.part(LOW_STRINGS, -3, pan=-.2, hall=65)
    drum = p.part(DRUMS, -9, pan=.05, hall=55)

    p.section(1, "still water")
    p.section(6, "the oars find their beat")
    drum.beat(*OARS, times=3, push=-6)
    harp.pluck(chords("-:3 | - | D5 | D5 | D5 | D5", 3), "0.2.3. 0.2343", 54)
    p.section(8, "rowing, reed")
    reed.play(ROWING, 76)
    harp.pluck(ROWING_CHORDS, "0.2.3. 0.2343", 54)
    drum.beat(*OARS, times=4)
    p.section(8, "rowing, with the bank answering")
    reed.play(adorned(ROWING, HIJAZ, 2.5), 78)
    harp.pluck(ROWING_CHORDS, "023432 023454", 49)
    low.hold(ROWING_CHORDS, 56, strings="0")
    drum.beat(*OARS, times=4)
    p.section(8, "the current, low strings")
    low.play(octave(CURRENT, -1), 78)
    harp.pluck(CURRENT_CHORDS, "023454 024543", 43)
    p.section(8, "the current, pipe", slowing=.06)
    pipe.play(CURRENT, 78)
    strings.hold(CURRENT_CHORDS, 54, strings="024")
    harp.pluck(CURRENT_CHORDS, "023454 024543", 49)
    drum.beat("D...........", times=8)
    p.section(8, "drifting")
    harp.strum("D5", strength=60)
    harp.play(tune("-:3 | A5:1 Bb5:.5 A5:1.5 | G5:1 F#5:.5 D5:1.5", 3), 80)
    reed.play(tune("A4:1 Bb4:.5 A4:1.5 | G4:1 F#4:.5 Eb4:1.5 | D4:2.5 -:.5", 3), 68, at=12)
    p.section(8, "rowing, pipe above reed")
    reed.play(ROWING, 76)
    pipe.play(octave(bars(ROWING, 5, 8, 3), 1), 70, at=12)
    harp.pluck(ROWING_CHORDS, "0.2.3. 0.2343", 54)
    low.hold(ROWING_CHORDS, 58, strings="0")
    drum.beat("D...t.d.t.t.", "D...t.d...t.", times=4)
    p.section(16, "the river's song, broad as the water", slowing=.06)
    low.play(octave(BROAD_RIVER, -1), 78)
    strings.hold(BROAD_CHORDS, 54, strings="24")
    harp.pluck(BROAD_CHORDS, "023432 023454", 42)
    drum.beat("D.......d...", times=16, push=-6)
    p.section(3, "the oars are lifted")
    p.section(8, "rowing, harp alone")
    harp.play(ROWING, 80)
    harp.pluck(ROWING_CHORDS, "0..1.. 0.....", 60)
    p.section(8, "rowing, all")
    reed.play(adorned(ROWING, HIJAZ, 2.5), 80)
    strings.hold(ROWING_CHORDS, 54, strings="24")
    low.hold(ROWING_CHORDS, 58, strings="0")
    harp.pluck(ROWING_CHORDS, "023432 023454", 48)
    drum.beat(*OARS, times=4)
    p.section(8, "landing", slowing=.15)
    pipe.play(bars(ROWING, 7, 8, 3), 68)
    harp.pluck(chords("D:1.5 Cm | D5:3 | D5 | D5", 3), "0...3.", 66)
    drum.beat(*OARS, times=2, push=-10)
    harp.strum("D", at=15, strength=58)
    return p


# ---- Battle: the call of the river as a war cry
WAR = tune("""D4:1.5 F#4:.5 G4:1 A4 | Bb4:1.5 A4:2 -:.5 | G4:1 A4 Bb4 C5 | A4:3 -:1 |
              D5:2 C5:1 Bb4 | C5 Bb4 A4:1.5 -:.5 | G4:1.5 F#4:.5 Eb4:1 C4 | D4:3 -:1""")
WAR_CHORDS = chords("D:4 | D5 | Gm | D5 | Gm | Cm:2 D5 | Cm:4 | D5")
CHARGE = tune("D3:.5 D3 D3 Eb3 D3 D3 C3 D3")
CHARGE_HIGH = tune("D3:.5 D3 D3 F#3 Eb3 Eb3 D3 D3")
SHOUT = tune("A4:.5 - A4 Bb4 A4:1 - | -:4")
REPLY = tune("-:4 | D4:.5 - D4 Eb4 D4:1 -")
BLOWS = ("D..MM.D..MD.M...", "D..MM.D..MD.MMMM")


def battle():
    p = Piece(132, seed=53)
    horns = p.part(HORNS, 0, pan=-.25, hall=65)
    reed = p.part(REED, 0, pan=.35, hall=60)
    strings = p.part(STRINGS, -2, pan=.15, hall=55)
    low = p.part(LOW_STRINGS, -6, pan=.05, hall=50)
    plucked = p.part(PLUCKED_STRINGS, -3, pan=.05, hall=35)
    great = p.part(GREAT_DRUM, -4, hall=65)
    drum = p.part(DRUMS, -4, pan=.15, hall=45)

    def charge(bars, strength=78):
        for i in range(bars):
            plucked.play(CHARGE_HIGH if i % 4 == 3 else CHARGE, strength, at=4 * i)

    def great_drum(bars):
        for i in range(bars):
            great.play(tune("D3:1.5 D3 A2:1"), 92, at=4 * i)

    p.section(4, "drums")
    great_drum(4)
    drum.beat(*BLOWS, times=2)
    p.section(4, "the charge begins")
    charge(4)
    great_drum(4)
    drum.beat(*BLOWS, times=2)
    p.section(8, "war cry")
    horns.play(WAR, 86)
    charge(8)
    great_drum(8)
    drum.beat(*BLOWS, times=4)
    p.section(8, "shout and reply")
    for at in (0, 8, 16, 24):
        reed.play(shifted(SHOUT, at // 8 % 3, HIJAZ), 84, at=at)
        horns.play(shifted(REPLY, at // 8 % 3, HIJAZ), 84, at=at)
    charge(8, 72)
    drum.beat("D...M.M.D...M...", "D...M.M.D.M.MMMM", times=4)
    p.section(2, "shields locked")
    great.play(tune("D3:4 | D3:2 D3:1 D3"), 96)
    p.section(8, "the lines hold")
    strings.play(FAR_BANK, 84)
    great_drum(8)
    low.hold(FAR_BANK_CHORDS, 74, strings="0")
    drum.beat("D.......D.....M.", times=8)
    p.section(8, "war cry, all")
    horns.play(WAR, 90)
    strings.play(octave(WAR, 1), 64)
    charge(8)
    great_drum(8)
    drum.beat(*BLOWS, times=4)
    p.section(8, "the charge breaks off and gathers again")
    charge(4, 74)
    horns.play(slower(bars(WAR, 1, 1), 2), 78)
    great_drum(4)
    drum.beat(*BLOWS, times=2)
    great.play(tune("D3:2 A2 | D3 A2 | D3:1 D3 A2 A2 | D3:.5 D3 D3 D3 D3:1 -"), 92, at=16)
    return p


# ---- After a retreat: the working song without its work
def game():
    p = Piece(76, seed=61)
    harp = p.part(HARP, 0, pan=-.15, hall=65)
    pipe = p.part(PIPE, -2, pan=.3, hall=85)
    strings = p.part(STRINGS, -9, pan=.1, hall=85)

    p.section(2, "the yard is empty")
    harp.strum("D5", at=2, strength=58)
    p.section(8, "the song, by heart", slowing=.08)
    harp.play(WORK_HIGH, 72)
    harp.pluck(WORK_HIGH_CHORDS, "0...1... 0..1....", 50)
    p.section(8, "somebody hums along", slowing=.08)
    pipe.play(SHADE, 70)
    harp.pluck(SHADE_CHORDS, "0.3.4.3. 0.3.5.43", 52)
    strings.hold(SHADE_CHORDS, 48, strings="24")
    p.section(8, "home", slowing=.12)
    harp.play(WORK, 70)
    harp.pluck(WORK_CHORDS, "0...1... 0..1....", 50)
    strings.hold(WORK_CHORDS, 46, strings="0")
    p.section(2, "quiet")
    harp.strum("D", strength=56)
    return p


# ---- Feasts
DANCE = tune("""D5:.5 D5 Eb5 D5 C5 Bb4 A4:1 | Bb4:.5 C5 Bb4 A4 G4:1 A4 |
                D5:.5 D5 Eb5 D5 C5 Bb4 A4:1 | G4:.5 A4 G4 F#4 D4:1 - |
                G4:.5 A4 Bb4 A4 G4 Bb4 A4:1 | A4:.5 Bb4 C5 Bb4 A4 C5 Bb4:1 |
                Bb4:.5 C5 D5 C5 Bb4 A4 G4 F#4 | Eb4 F#4 D4:2 -:1""")
DANCE_CHORDS = chords("D:4 | Gm:3 D:1 | D:4 | Gm:2 D | Gm:4 | D:2 Gm | Gm D | Cm:1 D:3")
RING = tune("""G4:1 G4:.5 A4 Bb4:1 G4 | A4 Bb4:.5 A4 G4:1 - | Bb4 Bb4:.5 C5 D5:1 Bb4 | C5 D5:.5 C5 Bb4:1 - |
               D5:1 C5:.5 Bb4 C5:1 Bb4:.5 A4 | Bb4:1 A4:.5 G4 A4:1 - | G4:.5 A4 Bb4 A4 G4:1 F#4 | D4:2 A4:1 -""")
RING_CHORDS = chords("Gm:4 | D:2 Gm | Gm:4 | Cm:2 Gm | Gm Cm | Gm D | Gm:3 D:1 | D5:4")
FEAST = ("D.tsd.tsD.tsC.ts", "D.tsd.tsD.tsC.CC")


def feast():
    p = Piece(112, seed=71)
    pipe = p.part(PIPE, 0, pan=.2, hall=50)
    reed = p.part(REED, -1, pan=-.3, hall=50)
    harp = p.part(HARP, -3, pan=-.15, hall=40)
    lute = p.part(LUTE, -5, pan=.4, hall=35)
    low = p.part(LOW_STRINGS, -8, hall=50)
    drum = p.part(DRUMS, -6, pan=.05, hall=40)

    p.section(2, "clapping")
    drum.beat(*FEAST, push=12)
    p.section(8, "dance")
    pipe.play(DANCE, 82)
    lute.pluck(DANCE_CHORDS, "0.4.3.4. 0.4.5.43", 60)
    drum.beat(*FEAST, times=4)
    p.section(8, "dance, all")
    pipe.play(DANCE, 84)
    reed.play(shifted(DANCE, -2, HIJAZ), 70)
    harp.pluck(DANCE_CHORDS, "02343234 02345434", 60)
    low.hold(DANCE_CHORDS, 60, strings="0")
    drum.beat(*FEAST, times=4)
    p.section(8, "ring")
    reed.play(RING, 82)
    harp.pluck(RING_CHORDS, "0.4.3.4. 0.4.5.43", 60)
    drum.beat("D..st.s.D..st.s.", times=8)
    p.section(8, "ring, harp leads")
    harp.play(RING, 92)
    lute.pluck(RING_CHORDS, "02343234 02345434", 58)
    low.hold(RING_CHORDS, 60, strings="0")
    drum.beat("D..st.s.C..st.s.", times=8)
    p.section(8, "dance, last round")
    pipe.play(adorned(DANCE, HIJAZ), 86)
    reed.play(shifted(DANCE, -2, HIJAZ), 70)
    harp.pluck(DANCE_CHORDS, "02343234 02345434", 60)
    low.hold(DANCE_CHORDS, 60, strings="0")
    drum.beat(*FEAST, times=4)
    return p


PROCESSION = tune("""D4:1.5 F#4:.5 G4:1 | A4:2 Bb4:.5 A4 | G4:1 A4:.5 G4 F#4:1 | D4:2 -:1 |
                     A4:1.5 Bb4:.5 C5:1 | D5:2 C5:.5 Bb4 | C5:1 Bb4:.5 A4 G4:1 | A4:2 -:1""", 3)
PROCESSION_CHORDS = chords("D:3 | D5 | Gm:2 D:1 | D5:3 | D5:2 Cm:1 | Gm:3 | Cm:2 Gm:1 | D5:3", 3)
THRONE = tune("""D5:2 C5:1 | Bb4:2 A4:1 | Bb4 C5 D5 | Eb5:2 -:1 |
                 D5:2 C5:1 | Bb4:1 A4:.5 G4 A4:1 | G4 F#4:.5 G4 Eb4:1 | D4:2 -:1""", 3)
THRONE_CHORDS = chords("Gm:3 | Gm:2 D:1 | Gm:3 | Cm | Gm | Gm:2 D:1 | Cm:3 | D", 3)
MARCH = ("D...t.d.t.t.", "D...t.d.S.t.")


def procession():
    p = Piece(96, bar=3, seed=83)
    horns = p.part(HORNS, 0, pan=-.25, hall=70)
    pipe = p.part(PIPE, 0, pan=.3, hall=60)
    choir = p.part(CHOIR, -6, hall=90)
    harp = p.part(HARP, -3, pan=.15, hall=50)
    low = p.part(LOW_STRINGS, -7, pan=.05, hall=60)
    drum = p.part(DRUMS, -7, hall=55)

    p.section(4, "the gates open")
    drum.beat(*MARCH, times=2)
    harp.pluck(chords("-:3 | - | D5 | D5", 3), "012345", 62)
    p.section(8, "the river's song walks")
    horns.play(PROCESSION, 80)
    harp.pluck(PROCESSION_CHORDS, "0.3.4.", 60)
    drum.beat(*MARCH, times=4)
    p.section(8, "throne")
    pipe.play(THRONE, 82)
    harp.pluck(THRONE_CHORDS, "023432 023454", 60)
    low.hold(THRONE_CHORDS, 60, strings="0")
    drum.beat("D.......s.s.", times=8)
    p.section(8, "the river's song, with the people")
    horns.play(PROCESSION, 84)
    choir.hold(PROCESSION_CHORDS, 64, strings="24")
    low.hold(PROCESSION_CHORDS, 62, strings="0")
    harp.pluck(PROCESSION_CHORDS, "023432 023454", 60)
    drum.beat(*MARCH, times=4)
    p.section(4, "dancers")
    harp.play(tune("A5:.5 Bb5 A5 G5 F#5 G5 | A5:1.5 D5:1.5 | A5:.5 Bb5 A5 G5 F#5 Eb5 | D5:2 -:1", 3), 104)
    harp.pluck(chords("D5:3 | D5 | Gm | D", 3), "0.2.4.", 80)
    drum.beat("s.s.S.s.s.S.", times=4)
    p.section(8, "throne, all", slowing=.04)
    pipe.play(THRONE, 86)
    choir.hold(THRONE_CHORDS, 66, strings="24")
    harp.pluck(THRONE_CHORDS, "023432 023454", 62)
    low.hold(THRONE_CHORDS, 64, strings="0")
    drum.beat(*MARCH, times=4)
    p.section(8, "the gates close")
    horns.play(bars(PROCESSION, 1, 4, 3) + tune("G4:1 F#4:.5 G4 Eb4:1 | D4:2 -:1", 3), 76)
    harp.pluck(bars(PROCESSION_CHORDS, 1, 4, 3) + chords("Gm:2 Cm:1 | D:3", 3), "0.3.4.", 58)
    drum.beat(*MARCH, times=4, push=-6)
    return p


# ---- Grief: the river's song sinks instead of rising
GRIEF = tune("""A3:2 Bb3:1 A3 | G3:1 F3 G3:1.5 -:.5 | F3:1.5 G3:.5 F3:1 Eb3 | D3:3 -:1 |
                D3:1.5 F3:.5 G3:1 A3 | Bb3:.5 A3:2.5 -:1 | G3:1 F3:.5 G3 Eb3:2 | D3:3 -:1""")
GRIEF_CHORDS = chords("D5:4 | Gm | F:2 Eb | D5:4 | Dm | D5 | Gm:2 Eb | D5:4")


def grief():
    p = Piece(64, seed=97)
    low = p.part(LOW_STRINGS, 0, pan=.1, hall=75)
    strings = p.part(STRINGS, -6, pan=-.1, hall=90)
    reed = p.part(LOW_REED, -2, pan=-.3, hall=80)
    drum = p.part(GREAT_DRUM, -6, hall=95)

    def single_drum(bars):
        for at in range(0, bars * 4, 8):
            drum.play(tune("D2:3 D2:1"), 78, at=at)

    p.section(2, "a single drum")
    single_drum(2)
    p.section(8, "lament")
    low.play(GRIEF, 78)
    single_drum(8)
    p.section(8, "lament, many", slowing=.08)
    low.play(GRIEF, 80)
    strings.hold(GRIEF_CHORDS, 58, strings="24")
    single_drum(8)
    p.section(6, "nobody answers", slowing=.1)
    reed.play(in_minor(octave(CALL, -1)), 70)
    strings.hold(chords("D5:4 | D5 | Eb | D5 | - | -"), 50, strings="02")
    reed.play(tune("G3:1 F3:.5 G3 Eb3:2 | D3:3 -:1"), 62, at=8)
    single_drum(6)
    return p


TRACKS = {
    "Menu_Theme_dlc": menu, "city": city, "varnu": varnu, "varnu2": varnu2, "battle": battle, "game": game,
    "event_music_loop": feast, "event_music_loop2": procession,
    "event/event_music_loop4active_negative": grief}
